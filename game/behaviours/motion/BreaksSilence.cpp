#include "game/behaviours/motion/BreaksSilence.h"

#include <algorithm>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/audio/ObjectSFX.h"
#include "game/behaviours/looks/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/Draggables.h"
#include "game/objects/LastGesture.h"
#include "game/objects/LooseThings.h"

REGISTER_COMPONENT(BreaksSilence)

void BreaksSilence::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &BreaksSilence::Taken);
}

void BreaksSilence::Taken(GameEventData&) {
  m_takenAt = TheClock.now;
  m_listened = 0;
  m_hand.Restart();
}

void BreaksSilence::Started() { m_level = object().Get<Level>(); }

void BreaksSilence::Update() {
  m_hand.Update();
  constexpr float often = 0.5f, untilLeftOversStir = 6;  // seconds
  if (m_takenAt < 0 || m_hand.Seconds() < m_listened + often || m_level->conditionMet) return;
  const float since = std::exchange(m_listened, m_hand.Seconds());
  const auto isTime = [this, since](float seconds) { return since < seconds && m_listened >= seconds; };
  for (Beckons* speaker : object().AllInChildren<Beckons>())
    if (speaker->patience > 0 && isTime(speaker->patience) && MaySpeakNow(*speaker)) speaker->Ask();
  if (isTime(untilLeftOversStir) && !AwaitedGesture() && !HasAnybodySpoken()) StirLeftOvers();
}

const LevelObject* BreaksSilence::AwaitedGesture() const {
  const auto* gesture = object().GetInChildren<LastGesture>();
  return gesture && gesture->IsDue() ? &*gesture->thing : nullptr;
}

bool BreaksSilence::HasAnybodySpoken() const { return Beckons::HasAnybodySpoken(object(), m_hand.Seconds()); }

bool BreaksSilence::MaySpeakNow(const Beckons& speaker) const {
  if (!speaker.IsEnabled() || !speaker.MaySpeak() || HasAnybodySpoken()) return false;
  // What led to the next step of a level is over: whoever comes with that waits for the next move.
  if (speaker.onlyPatient && speaker.EnabledAt() >= m_takenAt) return false;
  const LevelObject* lastGesture = AwaitedGesture();
  if (lastGesture && speaker.wants != lastGesture) return false;  // all else is in order
  const auto* itself = speaker.object().Get<DragObjectBase>();
  if (itself && !itself->wasInteractedWith) return false;  // who can be moved speaks of its own place
  const LevelObject* moved = m_hand.LastMoved();
  const auto isTheirTurn = [&speaker, moved](const Beckons* other) {
    return other->patience > 0 && moved && !moved->Placed() && other->wants == moved && speaker.wants != moved;
  };
  return std::ranges::none_of(object().AllInChildren<Beckons>(), isTheirTurn) &&
         (speaker.evenSettled || IsAnythingWrong());
}

bool BreaksSilence::IsAnythingWrong() const {
  const auto isWrong = [this](const DragObjectBase* thing) { return thing->wasInteractedWith && !IsSettled(*thing); };
  const LevelObject* moved = m_hand.LastMoved();
  return (moved && !IsSettled(*moved)) || std::ranges::any_of(object().AllInChildren<DragObjectBase>(), isWrong);
}

// Whether it lies where it belongs. Where any place takes it, and in a row, only its puzzle can tell.
bool BreaksSilence::IsSettled(const LevelObject& thing) const {
  if (!thing.SitsWell()) return false;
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
  return std::ranges::none_of(thing.object().Components(), isMisplaced) &&
         std::ranges::none_of(object().AllInChildren<Draggables>(), takesItAnywhere) &&
         std::ranges::none_of(object().AllInChildren<Shuffleables>(), hasItInDisorder);
}

void BreaksSilence::StirLeftOvers() const {
  constexpr std::size_t few = 2;
  std::vector<DragObjectBase*> left = LooseThings(m_level->allLevelObjects);
  const std::size_t placed = std::erase_if(left, [](const DragObjectBase* thing) { return thing->SitsWell(); });
  if (left.size() > few || placed <= left.size()) return;
  for (DragObjectBase* thing : left) {
    auto* stirs = thing->object().Get<Answers>();
    if (!stirs) {
      stirs = thing->object().Add<Answers>();
      stirs->motion = Answers::Motion::Hop;
      stirs->strength = 2;
    }
    stirs->Answer();
    if (thing->objectSFX) thing->objectSFX->Collide();
  }
}
