#include "game/behaviours/motion/Beckons.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/flow/Level.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/mechanics/sliding/PanObjectBase.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/objects/DragObject.h"
#include "game/objects/Draggables.h"
#include "game/objects/LastGesture.h"
#include "game/objects/ObjectController.h"

REGISTER_COMPONENT(Beckons)

static bool HasAnyPlace(const LevelObject& thing) {
  if (const auto* content = dynamic_cast<const ContainableObject*>(&thing)) return content->InContainer();
  const auto* loose = dynamic_cast<const DragObject*>(&thing);
  return loose && loose->InsideTarget();
}

bool Beckons::SitsWell(const LevelObject& thing) {
  const auto* judged = dynamic_cast<const DragObject*>(&thing);
  return thing.Placed() && !(judged && judged->isMisfit);
}

bool Beckons::IsAstray(const LevelObject* thing) const {
  const auto* loose = dynamic_cast<const DragObjectBase*>(thing);
  if (!loose || loose->isBeingMoved() || SitsWell(*thing)) return false;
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

bool Beckons::IsHeldOrSettled() const {
  const GameCursor* cursor = GameCursor::Input();
  const auto* puzzle = object().GetInParents<ObjectController>();
  const auto* thing = object().Get<DragObjectBase>();
  const auto* picture = object().Get<PanObjectBase>();
  return (cursor && cursor->IsHolding(object())) || (puzzle && puzzle->IsSolved) || (wants && wants->Placed()) ||
         (thing && (thing->Placed() || thing->isBeingMoved())) || (picture && picture->isBeingGrabbed);
}

bool Beckons::IsDue() const {
  if (onlyPatient || IsLevelWon() || IsHeldOrSettled()) return false;  // nor may it interrupt the ending
  const bool isAfterMove = moves > 0 || !minds.empty();
  if (isAfterMove && (m_handMoves || m_moves < std::max(moves, 1))) return false;
  const bool isMinded = std::ranges::any_of(minds, [this](const auto& thing) { return IsAstray(thing); });
  if (mindsEither && isMinded) return true;
  return (mindsEither || minds.empty() || isMinded) && HaveOthersPlaces();
}

// Whether it lies where it belongs. Where any place takes it, and in a row, only its puzzle can tell.
bool Beckons::IsSettled(const LevelObject& thing) {
  if (!SitsWell(thing)) return false;
  const auto isIt = [&thing](const LevelObject* other) { return other == &thing; };
  const auto takesItAnywhere = [isIt](const Draggables* puzzle) {
    return puzzle->matchAnyTarget && !puzzle->IsSolved && std::ranges::any_of(*puzzle->dragObjects, isIt);
  };
  const auto hasItInDisorder = [isIt](const Shuffleables* row) {
    return !row->IsSolved && std::ranges::any_of(row->shuffleObjects, isIt);
  };
  const auto isMisplaced = [](Component* part) {  // what is peeled off and stuck on is two in one
    const auto* one = As<LevelObject>(part);
    return one && !one->Placed();
  };
  const SceneObject& level = thing.object().GetInParents<Level>()->object();
  return std::ranges::none_of(thing.object().Components(), isMisplaced) &&
         std::ranges::none_of(level.AllInChildren<Draggables>(), takesItAnywhere) &&
         std::ranges::none_of(level.AllInChildren<Shuffleables>(), hasItInDisorder);
}

bool Beckons::IsPatienceOver() const {
  const bool isOverNow = m_rested >= patience && m_rested - TheClock.frame < patience;
  if (patience <= 0 || !isOverNow || m_moves <= 0 || IsLevelWon() || IsHeldOrSettled()) return false;
  const auto* level = object().GetInParents<Level>();
  if (!level) return false;
  const auto* gesture = level->object().GetInChildren<LastGesture>();
  if (gesture && gesture->IsDue() && wants != gesture->thing) return false;  // all else is in order
  const auto* itself = object().Get<DragObjectBase>();
  if (itself && !itself->wasInteractedWith) return false;  // who can be moved speaks of its own place
  const auto isWrong = [](const DragObjectBase* thing) { return thing->wasInteractedWith && !IsSettled(*thing); };
  const double since = TheClock.now - m_rested;
  const auto hasSpoken = [since](const Beckons* other) { return other->m_spokeAt >= since; };
  const auto isTheirTurn = [this](const Beckons* other) {
    return other->patience > 0 && m_moved && !m_moved->Placed() && other->wants == m_moved && wants != m_moved;
  };
  const std::vector<Beckons*> everybody = level->object().AllInChildren<Beckons>();
  return std::ranges::none_of(everybody, hasSpoken) && std::ranges::none_of(everybody, isTheirTurn) &&
         (evenSettled || (m_moved && !IsSettled(*m_moved)) ||
          std::ranges::any_of(level->object().AllInChildren<DragObjectBase>(), isWrong));
}

static bool IsHandBusy() {
  const GameCursor* hand = GameCursor::Input();
  return hand && hand->interactedObj;
}

// Whoever comes back, as with the next step of a level, waits for the next move, and the one that led there is over.
void Beckons::Enabled() {
  DrawPart::Enabled();
  if (onlyPatient) m_moves = -static_cast<int>(IsHandBusy());
}

void Beckons::CountMoves() {
  const GameCursor* hand = GameCursor::Input();
  const bool didMove = m_handMoves;
  LevelObject* held = hand && hand->interactedObj ? hand->interactedObj->GetInParents<LevelObject>() : nullptr;
  m_handMoves = held;
  if (held) m_moved = held;
  if (didMove && !m_handMoves) ++m_moves;
  m_rested = m_handMoves ? 0 : m_rested + TheClock.frame;
}

void Beckons::Update() {
  CountMoves();
  if (m_isAsked && (m_handMoves || IsLevelWon())) Rest();
  if (!IsDue()) {
    if (m_asked > 0) Rest();
    m_waits = after;
    m_asked = 0;
    if (IsPatienceOver()) Ask();
    return;
  }
  m_waits -= TheClock.frame;
  if (m_waits > 0) return;
  constexpr float grows = 0.5f, longest = 4;  // intervals: who thinks is left in peace
  m_waits = interval * std::min(1 + grows * static_cast<float>(m_asked++), longest);
  Speak();
}

void Beckons::Speak() {
  if (tellsWhy) m_spokeAt = TheClock.now;
  Beckon();
}

void Beckons::Rest() {
  constexpr float fades = 0.15f;
  m_isAsked = false;
  if (!rest.empty()) object().Get<Animator>()->CrossFade(rest, fades);
}

void Beckons::Ask() {
  if (wants && wants->Placed()) return;
  m_isAsked = true;
  m_waits = interval;
  Speak();
}

void Beckons::AskAll(const std::vector<Ref<Beckons>>& objectors) {
  for (Beckons* objector : objectors)
    if (objector) objector->Ask();
}

void Beckons::Beckon() {
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger(trigger);
}
