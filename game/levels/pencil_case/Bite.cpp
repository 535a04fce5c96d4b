/*
 * Works out in each frame how high the chin may go, and from that its drag bounds, what the face
 * shows and where the chin rests when let go. The pair of teeth that meets first sets the limit;
 * Say passes it on to the eyes and the rattling, and LetGo moves the chin to m_rest. Once the chin
 * is up, all teeth fit and their own puzzle is solved, Shut ends it.
 */
#include "game/levels/pencil_case/Bite.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/physics/BoxCollider.h"
#include "game/answers/Answers.h"
#include "game/answers/LooksAtMissing.h"
#include "game/behaviours/looks/FollowsHand.h"
#include "game/events/GameEventManager.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(Bite)

void Bite::Started() {
  SetObjects(std::vector{Ref<LevelObject>(chin)}, false, false);
  RegisterObjectController();
}

void Bite::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(chin, this, &Bite::Taken);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(chin, this, &Bite::LetGo);
}

constexpr float kTouches = 0.03f;
constexpr float kNearlyShut = 0.86f, kHalfOpen = 0.45f;  // parts of its way

static float LengthOf(const DragObject* tooth) { return tooth ? tooth->object().Need<BoxCollider>().Size().y : 0; }

DragObject* Bite::ToothIn(const BoxCollider& place) const {
  // A tooth in the hand counts as missing, so the mouth isn't full while one is carried.
  for (DragObject* tooth : teeth->GetObjectsInTarget(place))
    if (!tooth->isBeingHeld) return tooth;
  return nullptr;
}

void Bite::Update() {
  if (IsSolved) return;
  const float open = chin->originObjectPos.y, height = chin->object().Position().y;
  float highest = open + travel;
  bool isFull = true;
  DragObject *sore = nullptr, *below = nullptr;
  for (std::size_t i = 0; i < upper.size(); ++i) {
    DragObject *above = ToothIn(*upper[i]), *under = ToothIn(*lower[i]);
    isFull = isFull && above && under;
    const float room = upper[i]->object().Position().y - lower[i]->object().Position().y;
    // The height of the chin at which the two points touch. The lower place rides on the chin, so
    // this stays the same while it moves: at height 1 with 3 units of room, teeth of 1.5 and 1
    // meet at 1.5.
    const float meets = height + room - LengthOf(above) - LengthOf(under);
    // Teeth that only just touch when the mouth is shut are no obstacle.
    if (!above || !under || meets > highest - 0.01f) continue;
    highest = meets, sore = above, below = under;
  }
  const float way = std::max(highest - open, 0.01f);
  track->SetSize({track->Size().x, way});
  track->object().SetPosition({chin->originObjectPos.x, open + way / 2, 0});

  const bool isUp = height > highest - kTouches, fits = isFull && !sore;
  if (isUp && fits && teeth->IsSolved) return Shut();
  // Further down nothing touches yet, so nothing may rattle; fits has been settled before and
  // keeps its value.
  if (!isUp) sore = below = nullptr;
  Say(sore, below);

  constexpr float kRound = 2.6f, kUp = 1.5f;  // seconds
  m_tries = fits ? m_tries + TheClock.frame : 0;
  m_canShut = fits && (m_canShut || chin->isBeingHeld || m_tries > kRound);
  // With teeth that fit, it rests at 0.86 of the way, after 1.5 seconds at 0.45, and after 2.6, or
  // once the hand has held the chin, at the top.
  const float tried = m_tries < kUp ? kNearlyShut : kHalfOpen;
  const float rest = !isFull ? 0 : way * (fits && !m_canShut ? tried : 1);
  // A new move starts only when the goal changes; otherwise each frame would begin it again.
  if (std::abs(rest - m_rest) < kTouches) return;
  m_rest = rest;
  if (!chin->isBeingHeld) LetGo(*chin);
}

// What keeps it open: the two that meet. While nothing does, it trembles.
void Bite::Say(DragObject* sore, DragObject* below) {
  for (LooksAtMissing* pupil : pupils) {
    pupil->watched = sore ? &sore->object() : nullptr;
    pupil->SetEnabled(m_tries == 0);
    pupil->object().Need<FollowsHand>().SetEnabled(m_tries > 0);
  }
  m_below = below;
  // Asks once for each meeting; Taken clears m_sore, so the same pair can ask again.
  if (std::exchange(m_sore, sore) != sore && sore) object().Need<TriesAgain>().Ask();
  const float risen = chin->object().Position().y - chin->originObjectPos.y;
  const bool trembles =
      m_tries > 0 && !m_canShut && m_rest > travel * kHalfOpen + kTouches && risen > m_rest - kTouches;
  if (!std::exchange(m_trembles, trembles) && trembles) chin->object().Need<Answers>().Answer();
}

void Bite::Try() {
  for (const DragObject* tooth : {&*m_sore, &*m_below}) tooth->object().Need<Answers>().Answer();
}

void Bite::Shut() {
  chin->SetPlaced(true);
  chin->SetInteractable(false);
  Report(true, Smiles() ? 1 : 0);
}

bool Bite::Smiles() const {
  const auto length = [this](std::size_t i) { return LengthOf(ToothIn(*upper[i])); };
  // The outer two are shorter than their neighbours; this needs four upper places.
  return length(0) < length(1) && length(3) < length(2);
}

void Bite::LetGo(DragObject& dropped) {
  if (dropped.Placed()) return;
  const Vec3 place = dropped.originObjectPos + Vec3{0, m_rest, 0};
  const bool rises = dropped.object().Position().y < place.y;
  dropped.MoveObjectToPosition(place, rises ? 0.8f : 0.5f, rises ? Ease::InOutSine : Ease::OutBounce);
}
