#include "game/interludes/Interlude.h"

#include "engine/core/SceneObject.h"
#include "engine/maths/Random.h"
#include "game/audio/Music.h"
#include "game/behaviours/motion/AnimationOverride.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(Interlude)

void Interlude::Started() {
  currentLevel = LevelInterface::Active();
  m_animationOverride = object().Get<AnimationOverride>();
}

void Interlude::Update() {
  if (!hideCursorDuringInterlude || !InterludeInProgress() || !GameManager::Instance()->IsPlayingState()) return;
  if (GameCursor* hand = GameCursor::Input()) hand->HideCursor();
}

bool Interlude::AnimationIsLoading() const { return m_animationOverride && m_animationOverride->IsLoading(); }

bool Interlude::ComesAfterwards() const {
  return triggerEvent == TriggerEvent::LevelComplete || triggerEvent == TriggerEvent::LevelTransitionOutComplete;
}

bool Interlude::IsOutstanding() const {
  return !Bypass && !eventDidComplete && !ComesAfterwards() && object().IsActive();
}

bool Interlude::IsInRunningLevel() const {
  const SceneObject* level = currentLevel ? currentLevel->LevelTransform() : nullptr;
  return level && object().IsIn(*level);
}

// ---- What queues it

void Interlude::Enabled() {
  auto queueOn = [this]<class Event>(Event) {
    GameEventManager::ListenWhileEnabled<Event>(this, &Interlude::OnQueueInterlude);
  };
  switch (triggerEvent) {
    case TriggerEvent::Manual: break;
    case TriggerEvent::LevelConditionMet: queueOn(GameEvent_LevelConditionMet()); break;
    case TriggerEvent::LevelScoreChanged: queueOn(GameEvent_LevelScoreChanged()); break;
    case TriggerEvent::LevelTransitionInComplete: queueOn(GameEvent_LevelTransitionInComplete()); break;
    case TriggerEvent::LevelTransitionOutComplete: queueOn(GameEvent_LevelTransitionOutComplete()); break;
    case TriggerEvent::LevelComplete: queueOn(GameEvent_LevelComplete()); break;
    case TriggerEvent::ObjectPlaced: queueOn(GameEvent_ObjectPlaced()); break;
    case TriggerEvent::ObjectSnapped: queueOn(GameEvent_ObjectSnapped()); break;
  }
  if (triggerEvent == TriggerEvent::ObjectPlaced || triggerEvent == TriggerEvent::ObjectSnapped)
    GameEventManager::ListenWhileEnabled<GameEvent_LevelConditionMet>(this, &Interlude::CheckInterludeStatus);
  if (doCompleteLevel && hideCursorDuringInterlude && !preventCursorReenable)
    GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionOutComplete>(this, &Interlude::ReenableCursor);
  if (allowPauseDuringInterlude && resumeMusicFromPlaybackTime)
    GameEventManager::ListenWhileEnabled<GameEvent_GamePaused>(this, &Interlude::GamePaused);
}

void Interlude::OnQueueInterlude(GameEventData&) {
  if (triggerChance < 1 && TheRandom.Unit() > triggerChance) Refuse();
  else QueueInterlude();
}

void Interlude::CheckInterludeStatus(GameEventData&) {
  if (!eventDidTrigger) QueueInterlude();
}

bool Interlude::TryDoInterlude() const {
  const bool isWon = triggerEvent == TriggerEvent::LevelConditionMet || triggerEvent == TriggerEvent::LevelComplete;
  if (!isWon || requiredSolutionId.empty()) return true;
  return currentLevel && currentLevel->Level() && currentLevel->Level()->solvedSolutionId == requiredSolutionId;
}

void Interlude::Refuse() { Bypass = !m_wasQueued; }

// ---- From being queued to its end

void Interlude::QueueInterlude() {
  if (!TryDoInterlude()) return Refuse();
  Bypass = false;
  eventQueued = m_wasQueued = true;
  if (!eventDidComplete) Prepare();
}

Task<> Interlude::Prepare() {
  if (m_animationOverride) co_await m_animationOverride->OverridesLoading();
  if (deactivateLevelOnInterlude) DeactivateLevel();
  interludeTrigger = TheTweens.Call(eventStartDelay, {this, &Interlude::StartInterlude}, {.on = &object()});
}

Routine Interlude::DeactivateLevel() {
  while (!currentLevel) co_await NextPhysicsStep();
  currentLevel->SetInteractable(false);
}

void Interlude::StartInterlude() {
  eventDidTrigger = true;
  OnTrigger();
  GameEventManager::AddGameEvent<GameEvent_InterludeStart>({.Interlude = this});
  if (musicQueue) {
    auto ask = [this] {
      if (Music* music = Music::Instance()) music->QueueSong(musicQueue, false);
    };
    TheTweens.Call(musicQueueDelay, {this, ask}, {.on = &object()});
  }
  if (isTimedEvent) InterludeEventPerformed();
}

void Interlude::TestInterlude() {
  eventDidTrigger = true;
  OnTrigger();
}

void Interlude::InterludeEventPerformed() {
  if (eventDidPerform) return;
  eventDidPerform = true;
  OnPerformed();
  TheTweens.Call(eventEndDelay, {this, &Interlude::EndInterludeEvent}, {.on = &object()});
}

void Interlude::EndInterludeEvent() {
  eventDidComplete = true;
  OnComplete();
  GameEventManager::AddGameEvent<GameEvent_InterludeEnd>({.Interlude = this});
  GameCursor* hand = GameCursor::Input();
  const bool menuFollows = IsInRunningLevel() && currentLevel->Level()->conditionMet && currentLevel->ShowRetryMenu();
  if (hand && hideCursorDuringInterlude && (!preventCursorReenable || menuFollows)) hand->Reset();
  if (!IsInRunningLevel()) return;
  // A level that is won has waited for the last of its scenes, whichever that is.
  if (doCompleteLevel || currentLevel->Level()->conditionMet) currentLevel->CompleteLevel();
  else if (deactivateLevelOnInterlude) ReturnInput();
}

void Interlude::ReturnInput() {
  if (!IsInRunningLevel()) return;
  const Level& level = *currentLevel->Level();
  if (!level.conditionMet && !level.Completed()) currentLevel->SetInteractable(true);
}

void Interlude::ResetInterlude() { m_wasQueued = eventDidTrigger = eventDidPerform = eventDidComplete = false; }

// ---- The hand, and the music

void Interlude::ReenableCursor(GameEventData&) {
  if (GameCursor* hand = GameCursor::Input()) hand->Reset();
}

void Interlude::GamePaused(GameEventData& data) {
  Music* music = Music::Instance();
  if (!music) return;
  if (data.State) m_musicPauseTime = music->GetTime();
  else music->m_queuedMusicStartTime = m_musicPauseTime;
}
