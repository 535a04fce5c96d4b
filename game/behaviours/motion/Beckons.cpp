#include "game/behaviours/motion/Beckons.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/behaviours/looks/PicturesMissing.h"
#include "game/flow/Level.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/sliding/PanObjectBase.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/turning/RotateObject.h"
#include "game/objects/DragObject.h"
#include "game/objects/ObjectController.h"

REGISTER_COMPONENT(Beckons)

static bool HasAnyPlace(const LevelObject& thing) {
  if (const auto* content = dynamic_cast<const ContainableObject*>(&thing)) return content->InContainer();
  const auto* loose = dynamic_cast<const DragObject*>(&thing);
  return loose && loose->InsideTarget();
}

bool Beckons::IsAstray(const LevelObject* thing) const {
  const auto* loose = dynamic_cast<const DragObjectBase*>(thing);
  if (!loose || loose->isBeingMoved() || thing->SitsWell()) return false;
  return HasAnyPlace(*thing) || (mindsLoose && loose->wasInteractedWith);
}

bool Beckons::HaveOthersPlaces() const {
  return std::all_of(others.begin(), others.end(), [this](const LevelObject* other) {
    if (other && &other->object() == &object()) return true;
    const auto* loose = dynamic_cast<const DragObjectBase*>(other);
    const bool hasPlace = other && (other->Placed() || (inAnyPlace && HasAnyPlace(*other)));
    return hasPlace && !(loose && loose->isBeingHeld);
  });
}

bool Beckons::IsLevelWon() const {
  const auto* level = object().GetInParents<Level>();
  return level && level->conditionMet;
}

static bool HasItsWish(const Beckons& speaker) {
  const auto* wish = speaker.object().GetInChildren<PicturesMissing>();
  return (speaker.wants && speaker.wants->Placed()) || (wish && !wish->IsAnyMissing());
}

// One beside the level itself may be in order long before the others are.
static bool IsOver(const ObjectController* puzzle) {
  return puzzle && puzzle->IsSolved && !puzzle->object().Get<Level>();
}

bool Beckons::MaySpeak() const {
  const GameCursor* cursor = GameCursor::Input();
  const auto* puzzle = object().GetInParents<ObjectController>();
  const auto* thing = object().Get<DragObjectBase>();
  const auto* picture = object().Get<PanObjectBase>();
  return !IsLevelWon() && !HasItsWish(*this) && !IsOver(puzzle) && !(cursor && cursor->IsHolding(object())) &&
         !(thing && (thing->Placed() || thing->isBeingMoved())) && !(picture && picture->isBeingGrabbed);
}

static bool SwingsOn(const LevelObject* thing) {
  const auto* turned = dynamic_cast<const RotateObject*>(thing);
  return turned && turned->isSwinging;
}

bool Beckons::IsDue() const {
  if (onlyPatient) return false;
  const bool isAfterMove = moves > 0 || !minds.empty();
  if (isAfterMove && (HandMoves() || SwingsOn(m_hand.LastMoved()) || m_moves < std::max(moves, 1))) return false;
  const bool isMinded = std::ranges::any_of(minds, [this](const auto& thing) { return IsAstray(thing); });
  const bool isEnough = mindsEither && isMinded;
  return (isEnough || ((mindsEither || minds.empty() || isMinded) && HaveOthersPlaces())) && MaySpeak();
}

void Beckons::Enabled() {
  DrawPart::Enabled();
  m_enabledAt = TheClock.now;
}

void Beckons::Update() {
  if (m_hand.Update()) ++m_moves;
  if (m_isAsked && (HandMoves() || IsLevelWon())) Rest();
  if (!IsDue()) {
    if (m_asked > 0) Rest();
    m_waits = after;
    m_asked = 0;
    return;
  }
  m_waits -= TheClock.frame;
  if (m_waits > 0) return;
  constexpr float grows = 0.5f, longest = 4;  // intervals: who thinks is left in peace
  m_waits = interval * std::min(1 + grows * static_cast<float>(m_asked++), longest);
  Speak();
}

void Beckons::Speak() {
  Beckon();
  if (tellsWhy) m_spokeAt = TheClock.now;
}

void Beckons::Rest() {
  constexpr float fades = 0.15f;
  m_isAsked = false;
  if (!rest.empty()) object().Get<Animator>()->CrossFade(rest, fades);
}

void Beckons::Ask() {
  if (HasItsWish(*this)) return;
  m_isAsked = true;
  m_waits = interval;
  Speak();
}

void Beckons::AskAll(const std::vector<Ref<Beckons>>& objectors) {
  for (Beckons* objector : objectors)
    if (objector) objector->Ask();
}

bool Beckons::HasAnybodySpoken(const SceneObject& level, double withinSeconds) {
  const double since = std::max(TheClock.now - withinSeconds, 0.0);
  return std::ranges::any_of(level.AllInChildren<Beckons>(),
                             [since](const Beckons* one) { return one->m_spokeAt >= since; });
}

void Beckons::Beckon() {
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger(trigger);
}
