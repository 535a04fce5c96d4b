#include "game/answers/Conversation.h"

#include <algorithm>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/answers/LastGesture.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/LooseThings.h"
#include "game/objects/ObjectController.h"

REGISTER_COMPONENT(Conversation)

void Conversation::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionInComplete>(this, &Conversation::HasComeIn);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &Conversation::Taken);
  GameEventManager::ListenWhileEnabled<GameEvent_GamePaused>(this, &Conversation::Paused);
}

void Conversation::HasComeIn(GameEventData&) { m_hand.Restart(); }  // now there is something to look at

// Nobody could look at it meanwhile, and it may not come again in this rest.
void Conversation::Paused(GameEventData& data) {
  if (data.State) return;
  for (Beckons* speaker : object().AllInChildren<Beckons>())
    if (speaker->m_spokeAt >= 0 && speaker->IsSeenToThink()) speaker->Speak();
}

void Conversation::Taken(GameEventData&) {
  if (!m_hand.IsBroken()) m_pace.HasRested(m_hand.Seconds());
  m_hand.SetUsual(m_pace.UsualRest());
  m_thoughts = 0;
  m_hasWondered = false;
  m_takenAt = TheClock.now;
  m_hand.Restart();
}

const HandsRest& Conversation::HandIn(const SceneObject& part) {
  static const HandsRest nobodys;
  const auto* level = part.GetInParents<Conversation>();
  return level ? level->m_hand : nobodys;
}

void Conversation::Started() {
  m_level = object().Get<Level>();
  m_hand.SetUsual(m_pace.UsualRest());
}

void Conversation::Update() {
  if (m_hand.Update()) m_pace.HasLetGo();
  constexpr double often = 0.1, untilLeftOversStir = 2.5;  // seconds
  const double before = m_listenedAt, now = TheClock.now;
  if (now - before < often) return;
  m_listenedAt = now;
  SeeWhatHasSettled();
  m_speakers = object().AllInChildren<Beckons>();
  FollowReasons();
  for (Beckons* speaker : m_speakers)
    if (!speaker->IsThought() && MayGesture(*speaker)) speaker->Speak(), ++speaker->m_times;
  LetSomebodyThink();
  const double rested = m_hand.Seconds();
  const bool isTime = rested >= untilLeftOversStir && rested - (now - before) < untilLeftOversStir;
  if (isTime && m_takenAt >= 0 && !m_level->conditionMet && !AwaitedGesture() && !HasAnybodyThought(rested))
    StirLeftOvers();
}

void Conversation::SeeWhatHasSettled() {
  constexpr float settles = 0.7f;  // seconds
  if (m_takenAt >= 0 && m_hand.Seconds() < settles) return;
  std::vector<DragObjectBase*> loose = LooseThings(m_level->allLevelObjects);
  std::erase_if(loose, [](const DragObjectBase* thing) { return !thing->Interactable(); });
  m_pace.HaveSettled(std::ranges::count_if(loose, &DragObjectBase::HasPlace), loose.size());
}

void Conversation::FollowReasons() {
  for (Beckons* speaker : m_speakers) {
    const bool goesOn = m_hand.IsBroken() && m_takenAt > speaker->m_spokeAt;
    const bool isOver = goesOn || m_level->conditionMet;
    if (std::exchange(speaker->m_isAsked, speaker->m_isAsked && !isOver) && isOver) speaker->Rest();
    if (HasReasonNow(*speaker)) {
      if (speaker->m_dueAt < 0) speaker->m_dueAt = TheClock.now;
      continue;
    }
    const bool isSeen = speaker->m_times > 0 || speaker->m_wonders;
    if (isSeen && (speaker->m_dueAt >= 0 || isOver)) speaker->Rest();
    speaker->m_dueAt = -1;
    if (isOver || speaker->HasReason()) speaker->m_times = 0;
  }
}

// ---- Whose turn it is

// That the thing has slid back is an answer, too: only who tries it again is told why.
void Conversation::Ask(Beckons& speaker) {
  if (speaker.HasItsWish()) return;
  if (speaker.IsThought()) {
    speaker.m_wasAskedInVain = !speaker.m_wasAskedInVain;
    if (speaker.m_wasAskedInVain) return;
    for (Beckons* other : object().AllInChildren<Beckons>())
      if (other != &speaker && other->IsSeenToThink()) other->Rest();
    Think(speaker);
  } else speaker.Speak(), ++speaker.m_times;
  speaker.m_isAsked = true;
}

void Conversation::Think(Beckons& speaker) {
  speaker.Speak();
  ++m_thoughts;
  m_pace.HasBeenTold();
}

void Conversation::LetSomebodyThink() {
  const double rested = m_hand.Seconds(), needed = m_pace.UntilThought(m_thoughts);
  if (rested < needed / 2 || IsAnybodyHeard()) return;
  std::vector<Beckons*> thoughtful = m_speakers;
  std::erase_if(thoughtful, [this](const Beckons* speaker) { return !MayThink(*speaker); });
  if (thoughtful.empty()) return;
  const auto claim = [this](const Beckons* one) { return std::pair(Knowledge(*one), -one->m_times); };
  Beckons& best = **std::ranges::max_element(thoughtful, {}, claim);
  if (rested < needed) {
    if (!std::exchange(m_hasWondered, true)) best.Wonder();
    return;
  }
  best.m_isAsked = best.m_dueAt < 0;
  Think(best);
  ++best.m_times;
}

// A thought, and who minds something, wait for what the hand does.
bool Conversation::HasReasonNow(const Beckons& speaker) const {
  if (!speaker.IsEnabled()) return false;  // it only speaks when it is asked
  const bool isAnswer = speaker.IsThought() || !speaker.minds.empty();
  if (isAnswer && (m_hand.IsBroken() || m_takenAt < speaker.m_enabledAt)) return false;
  constexpr float swingsOut = 3;  // seconds
  const LevelObject* moved = m_hand.LastMoved();
  if (isAnswer && moved && !moved->IsAtRest() && m_hand.Seconds() < swingsOut) return false;
  return (speaker.HasReason() || !speaker.IsThought()) && speaker.IsDue();
}

bool Conversation::MayGesture(const Beckons& speaker) const {
  constexpr double settles = 1.2, again = 4, grows = 0.5, longest = 4;  // seconds, and how many times as long
  if (speaker.m_dueAt < 0 || !speaker.IsDue()) return false;
  const double pause = again * std::min(1 + grows * (speaker.m_times - 1), longest);
  return TheClock.now - std::max(speaker.m_dueAt, speaker.m_spokeAt) >= (speaker.m_times == 0 ? settles : pause);
}

bool Conversation::MayThink(const Beckons& speaker) const {
  return speaker.IsThought() && (speaker.m_dueAt >= 0 || MaySpeakForAll(speaker));
}

bool Conversation::IsAnybodyHeard() const {
  constexpr double isSeen = 1;  // second of a first gesture
  return std::ranges::any_of(m_speakers, [](const Beckons* one) {
    return one->IsThought() ? one->IsSeenToThink() : one->m_times == 1 && TheClock.now - one->m_spokeAt < isSeen;
  });
}

// For whatever may be wrong: whoever knows of nothing in particular, or else whose reason doesn't hold yet.
bool Conversation::MaySpeakForAll(const Beckons& speaker) const {
  // What led to the next step of a level is over: whoever comes with that waits for the next move.
  if (!speaker.IsEnabled() || (speaker.HasReason() && speaker.wants) || m_takenAt < speaker.m_enabledAt) return false;
  if (!speaker.MaySpeak() || HasAnybodyThought(m_hand.Seconds())) return false;
  const LevelObject* lastGesture = AwaitedGesture();
  if (lastGesture && speaker.wants != lastGesture) return false;  // all else is in order
  const auto* itself = speaker.object().Get<DragObjectBase>();
  if (itself && !itself->wasInteractedWith) return false;  // who can be moved speaks of its own place
  return speaker.evenSettled || IsAnythingWrong();
}

int Conversation::Knowledge(const Beckons& speaker) const {
  const LevelObject* moved = m_hand.LastMoved();
  if (moved && !moved->Placed() && speaker.wants == moved) return 3;
  return speaker.m_dueAt >= 0 ? 2 : speaker.HasReason() ? 0 : 1;
}

bool Conversation::HasAnybodyThought(double withinSeconds) const {
  const double since = std::max(TheClock.now - withinSeconds, 0.0);
  return std::ranges::any_of(m_speakers,
                             [since](const Beckons* one) { return one->IsThought() && one->m_spokeAt >= since; });
}

const LevelObject* Conversation::AwaitedGesture() const {
  const auto* gesture = object().GetInChildren<LastGesture>();
  return gesture && gesture->IsDue() ? &*gesture->thing : nullptr;
}

bool Conversation::IsAnythingWrong() const {
  const auto isWrong = [this](const DragObjectBase* thing) { return thing->wasInteractedWith && !IsSettled(*thing); };
  const LevelObject* moved = m_hand.LastMoved();
  return (moved && !IsSettled(*moved)) || std::ranges::any_of(object().AllInChildren<DragObjectBase>(), isWrong);
}

// Whether it lies where it belongs. Where any place takes it, and in a row, only its puzzle can tell.
bool Conversation::IsSettled(const LevelObject& thing) const {
  if (!thing.SitsWell()) return false;
  const auto hasItInDisorder = [&thing](const ObjectController* puzzle) { return puzzle->IsPartOfDisorder(thing); };
  const auto isMisplaced = [](Component* part) {  // what is peeled off and stuck on is two in one
    const auto* one = As<LevelObject>(part);
    return one && !one->Placed();
  };
  return std::ranges::none_of(thing.object().Components(), isMisplaced) &&
         std::ranges::none_of(object().AllInChildren<ObjectController>(), hasItInDisorder);
}

void Conversation::StirLeftOvers() const {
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
