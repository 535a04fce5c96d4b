#include "game/levels/armchair/ShyOfHand.h"

#include <algorithm>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Conversation.h"
#include "game/answers/Refuses.h"
#include "game/behaviours/bodies/HidesNothing.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(ShyOfHand)

constexpr int kOut = 2, kReaches = 3;
constexpr float kNotices = 0.35f;  // seconds that a hand is busy

static float Distance(const SceneObject& one, const SceneObject& other) {
  return Length(one.Position().xy() - other.Position().xy());
}

void ShyOfHand::Started() { m_plain = cushions.front()->renderer->sprite; }

void ShyOfHand::LateUpdate() {
  auto& cat = object().Need<CatInterludeLevelObject>();
  const GameCursor* hand = GameCursor::Input();
  if (!hand || !cat.mouseAvailable || m_comes) return;
  const auto held = std::ranges::find_if(occupations, [](const DragObjectBase* thing) { return thing->isBeingHeld; });
  if (held != occupations.end()) {
    BeBusy(**held);
  } else if (const Ref<DragObjectBase> put = std::exchange(m_carried, {})) {
    PutDown(*put);
  } else {
    constexpr float kPasses = 0.7f, kPoses = 0.4f, kPeeps = 0.5f;  // seconds; the first is a hand on its way elsewhere
    m_touched = cat.collider->Contains(hand->cursorWorldPos) ? m_touched + TheClock.frame : 0;
    m_made = Missing() == 0 ? m_made + TheClock.frame : 0;
    if (m_made > kPoses + kPeeps) return LieDown();
    if (m_made > kPoses || (m_trust == 0 && Conversation::HandIn(object()).IsLong())) m_trust = 1;
    else if (m_touched > kPasses && m_trust > 0) Flinch(), TakeNearest(lairs);
  }
  for (DragObjectBase* cushion : cushions)
    if (cushion->IsAtRest()) TurnOver(*cushion);
  cat.CatBodyAnimator->SetInteger("Trust", m_trust);
}

void ShyOfHand::BeBusy(DragObjectBase& thing) {
  if (!m_carried) m_busy = 0;
  m_carried = &thing;
  m_made = 0;
  const bool wasWary = m_busy < kNotices;
  m_busy += TheClock.frame;
  if (m_busy < kNotices) {
    m_trust = 1;
  } else if (wasWary) {
    m_trust = std::ranges::any_of(cushions, [this](const auto& cushion) { return IsOnArmchair(cushion->object()); })
                  ? kReaches
                  : kOut;
    TakeSeat();
  }
}

// Or above it, on its way down.
bool ShyOfHand::IsOnArmchair(const SceneObject& thing) const {
  constexpr float kHalfWidth = 5.3f, kBelow = 1;
  const Vec2 away = (thing.Position() - bed->Position()).xy();
  return std::abs(away.x) < kHalfWidth && away.y > -kBelow;
}

std::ptrdiff_t ShyOfHand::Missing() const {
  return std::ranges::count_if(cushions, [this](const auto& cushion) { return !IsOnArmchair(cushion->object()); });
}

void ShyOfHand::PutDown(DragObjectBase& thing) {
  m_trust = 0;
  const auto& cat = object().Need<CatInterludeLevelObject>();
  if (cat.collider->Contains(thing.object().Position().xy())) return Flinch();
  if (Helpers::Contains(cushions, &thing)) FindSeat(thing);
  if (m_busy < kNotices) TakeSeat();  // a quick hand is outrun
}

void ShyOfHand::TakeSeat() {
  m_wasChasedOff = m_wasChasedOff && Missing() <= 1;
  if (!m_wasChasedOff) TakeNearest(perches);
}

void ShyOfHand::FindSeat(DragObjectBase& cushion) {
  constexpr float kHalfSeat = 3.6f, kRoom = 1.8f;
  const auto aside = [&](const SceneObject* place) {
    return std::abs(place->Position().x - cushion.object().Position().x);
  };
  if (!IsOnArmchair(cushion.object()) || aside(&*bed) > kHalfSeat) return;
  std::vector<SceneObject*> free(upholstery.begin(), upholstery.begin() + std::ssize(cushions));
  std::erase_if(free, [&](const SceneObject* place) {
    return Distance(object(), *place) < kRoom ||
           std::ranges::any_of(
               cushions,
               [&](const DragObjectBase* other) {
                 return other != &cushion && Distance(other->object(), *place) < kRoom;
               });
  });
  if (free.empty()) return cushion.SlideTo(cushion.initialObjectPos);
  auto& hidesNothing = cushion.object().Need<HidesNothing>();
  hidesNothing.SetEnabled(false);  // it looks under itself where it arrives, not here
  cushion.SlideTo({std::ranges::min(free, {}, aside)->Position().xy(), cushion.object().Position().z});
  hidesNothing.SetEnabled(true);
}

void ShyOfHand::Flinch() {
  m_trust = 0, m_touched = 0;
  object().Need<CatInterludeLevelObject>().CatBodyAnimator->SetTrigger("Flinch");
}

bool ShyOfHand::Hides() {
  if (m_comes) return false;
  if (Missing() == 0) return LieDown(), true;
  Flinch();
  m_wasChasedOff = Missing() == 1 && IsOnArmchair(object());  // the last seat is the hand's to fill
  if (m_wasChasedOff) return TakeNearest(lairs), true;
  const auto liesAlone = [&](const DragObjectBase* cushion) {  // or others would cover its face there
    constexpr float kApart = 2.1f, kAboveFloor = 1;
    const float height = cushion->object().Position().y - lairs.front()->Position().y;  // what is put away stays there
    return height < kAboveFloor && std::ranges::none_of(
                                       cushions,
                                       [&](const DragObjectBase* other) {
                                         return other != cushion &&
                                                Distance(other->object(), cushion->object()) < kApart;
                                       });
  };
  const auto chosen = std::ranges::find_if(cushions, liesAlone);
  if (chosen == cushions.end()) return TakeNearest(lairs), true;
  constexpr float kSeconds = 0.4f;
  const Vec3 here = object().Position(), there = (*chosen)->object().Position();
  (*chosen)->SlideTo({here.x, here.y, there.z});
  TheTweens.TurnTo((*chosen)->object(), (*chosen)->originObjectRot = 0, kSeconds);  // as high as the cat sits
  MoveTo(there.xy(), kSeconds);
  std::rotate(cushions.begin(), chosen + 1, cushions.end());  // another one next time
  return true;
}

void ShyOfHand::TakeNearest(const std::vector<Ref<SceneObject>>& places) {
  constexpr float kRoom = 1.8f, kLeast = 0.35f, kPerUnit = 0.03f;  // seconds
  std::vector<SceneObject*> free(places.begin(), places.end());
  const bool flees = &places == &lairs;
  std::erase_if(free, [&](const SceneObject* place) {
    if (flees && Distance(*place, object()) < kRoom) return true;
    return std::ranges::any_of(occupations, [&](const DragObjectBase* thing) {
      return !thing->isBeingHeld && Distance(thing->object(), *place) < kRoom;
    });
  });
  if (free.empty()) return;
  const auto distance = [this](const SceneObject* place) { return Distance(*place, object()); };
  const SceneObject* nearest = std::ranges::min(free, {}, distance);
  MoveTo(nearest->Position().xy(), kLeast + kPerUnit * distance(nearest), Ease::OutBack);
}

void ShyOfHand::LieDown() {
  constexpr float kSeconds = 0.35f;
  m_comes = true;
  for (DragObjectBase* thing : occupations) {
    thing->SetInteractable(false);
    if (Helpers::Contains(cushions, thing)) thing->SetSortOrderAndZDepth(0);            // behind it
    else Helpers::SetRendererSortOrder(*thing->renderer, 1, SortingLayer::Foreground);  // not lost under it
  }
  auto& cat = object().Need<CatInterludeLevelObject>();
  cat.CatBodyAnimator->SetTrigger("Leap");
  MoveTo(bed->Position().xy(), kSeconds);
  TheTweens.Call(kSeconds, {&cat, &CatInterludeLevelObject::Stroke}, {.on = &object()});
}

void ShyOfHand::TurnOver(DragObjectBase& cushion) {
  const Asset<Sprite> side = IsOnArmchair(cushion.object()) ? turned : m_plain;
  if (cushion.renderer->sprite == side) return;
  cushion.renderer->sprite = side;
  constexpr float kSeconds = 0.3f;
  const Vec3 whole = cushion.originObjectScale;
  cushion.renderer->object().SetLocalScale({whole.x, whole.y * 0.1f, whole.z});
  TheTweens.Scale(cushion.renderer->object(), whole, kSeconds, {.ease = Ease::OutBack});
}

void ShyOfHand::MoveTo(Vec2 place, float seconds, Ease upwards) {
  SceneObject& all = *object().Parent();
  const Vec2 to = all.Position().xy() + place - object().Position().xy();
  TheTweens.MoveX(all, to.x, seconds, {.ease = Ease::InOutSine});
  TheTweens.MoveY(all, to.y, seconds, {.ease = upwards});
  auto& refuses = object().Need<Refuses>();
  refuses.SetEnabled(false);  // what it only passes by may stay
  TheTweens.Cancel(m_arrives);
  m_arrives = TheTweens.Call(seconds, {this, [this, &refuses] { refuses.SetEnabled(!m_comes); }});
}
