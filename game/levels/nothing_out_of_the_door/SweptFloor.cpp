#include "game/levels/nothing_out_of_the_door/SweptFloor.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "game/audio/SoundFX.h"
#include "game/levels/nothing_out_of_the_door/Broom.h"
#include "game/levels/nothing_out_of_the_door/PaperScrap.h"

REGISTER_COMPONENT(SweptFloor)

void SweptFloor::Started() {
  SetObjects(std::vector<Ref<LevelObject>>{&*broom});
  RegisterObjectController();
}

void SweptFloor::PhysicsStep() {
  if (IsSolved) return;
  for (PaperScrap* scrap : scraps) {
    if (scrap->IsFlying()) continue;
    Sweep(*scrap);
    KeepIn(*scrap);
  }
  if (HasAny(*door)) Blow(4);
  if (broom->IsAtRest() && IsHeapOnBareFloor()) Blow(floor->WorldBounds().Size().x);
  const int inHeap =
      static_cast<int>(std::ranges::count_if(scraps, [this](PaperScrap* scrap) { return IsInHeap(*scrap); }));
  if (inHeap > m_inHeap && SoundFX::Instance()) SoundFX::Instance()->Placed(inHeap - 1);
  m_inHeap = inHeap;
  const bool isHeap = inHeap == static_cast<int>(scraps.size());
  waits->SetBool("Ready", isHeap);
  if (isHeap && broom->IsAtRest()) Finish();
}

// The rug's wool holds what lies on it: it can be swept further in, but not out again. Nor does the broom take anything
// the wrong way once the wind has told twice which is wrong: whoever goes for the last scrap doesn't scatter the
// others.
void SweptFloor::Sweep(PaperScrap& scrap) {
  const Vec2 at = scrap.object().Position().xy(), swept = broom->Sweep(at, scrap.Before());
  const Vec2 middle = heap->object().Position().xy();
  const bool isHeld = (IsInHeap(scrap) || m_gusts > 1) && Length(swept - middle) > Length(at - middle);
  if (!(swept == at) && !isHeld) scrap.Push(swept);
  else if (IsInHeap(scrap)) scrap.Stop();
}

bool SweptFloor::IsInHeap(const PaperScrap& scrap) const {
  return !scrap.IsFlying() && heap->Contains(scrap.object().Position().xy());
}

// Nothing holds it there.
bool SweptFloor::IsHeapOnBareFloor() const {
  constexpr float size = 1.7f;
  constexpr int few = 4;
  std::vector<Vec2> places;
  for (const PaperScrap* scrap : scraps) {
    if (scrap->IsFlying()) return false;
    if (!IsInHeap(*scrap)) places.push_back(scrap->object().Position().xy());
  }
  Vec2 middle;
  for (Vec2 place : places) middle = middle + place * (1.0f / static_cast<float>(places.size()));
  return places.size() > few && std::ranges::all_of(places, [=](Vec2 place) { return Length(place - middle) < size; });
}

bool SweptFloor::HasAny(const Collider& place) const {
  return std::ranges::any_of(scraps, [&place](const PaperScrap* scrap) {
    return !scrap->IsFlying() && place.Contains(scrap->object().Position().xy());
  });
}

// Where no broom gets between them.
bool SweptFloor::IsAtFurniture(Vec2 place) const {
  constexpr float gap = 0.5f;
  return std::ranges::any_of(furniture,
                             [=](const Collider* thing) { return Length(thing->ClosestPoint(place) - place) < gap; });
}

// At a wall, or at what stands there, it tumbles back over the broom.
void SweptFloor::KeepIn(PaperScrap& scrap) {
  constexpr float back = 0.35f, seconds = 0.45f;
  const Vec2 at = scrap.object().Position().xy(), middle = floor->object().Position().xy();
  if ((!floor->Contains(at) && !door->Contains(at)) || IsAtFurniture(at))
    scrap.Fly(Lerp(floor->ClosestPoint(at), middle, back), seconds);
}

void SweptFloor::Finish() {
  broom->SlideTo(corner->Position());
  TheTweens.Call(landing, {this, &SweptFloor::Burst}, {.on = &object()});
  Report(true);
}

// ---- The wind

void SweptFloor::Blow(float reach) {
  constexpr double oneGust = 0.3;  // seconds
  for (PaperScrap* scrap : scraps) {
    const Vec2 at = scrap->object().Position().xy();
    const bool isReached = Length(door->ClosestPoint(at) - at) < reach;
    if (isReached && !scrap->IsFlying() && !IsInHeap(*scrap)) scrap->Fly(FreePlace(), TheWhim.Float(0.6f, 1));
  }
  if (TheClock.now - m_blownAt < oneGust) return;
  m_blownAt = TheClock.now;
  ++m_gusts;
  wind->SetTrigger("Blows");
  waits->SetTrigger("Minds");
  SoundFX::Play(gust);
  if (fromOutside.empty()) return;
  PaperScrap& another = *fromOutside.back();
  fromOutside.pop_back();
  another.object().SetActive(true);
  another.Fly(FreePlace(), 1);
  scraps.push_back(&another);
}

// Between the door and the rug, where one has just swept.
Vec2 SweptFloor::FreePlace() const {
  Vec2 place;
  do place = {TheWhim.Float(-4.8f, -0.8f), TheWhim.Float(-2.9f, 2.6f)};
  while (IsAtFurniture(place));
  return place;
}

// Somebody has landed in it.
void SweptFloor::Burst() {
  const Vec2 middle = heap->object().Position().xy();
  for (PaperScrap* scrap : scraps) {
    const Vec2 away = HeadingOf(TheWhim.Float(0, 360)).Turned({TheWhim.Float(1.7f, 2.9f), 0});
    scrap->Fly(middle + away, TheWhim.Float(0.5f, 0.8f));
  }
}
