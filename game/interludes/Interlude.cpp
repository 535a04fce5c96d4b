#include "game/interludes/Interlude.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Waits.h"
#include "engine/maths/Random.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"

REGISTER_COMPONENT(Interlude)

void Interlude::Started() { currentLevel = LevelInterface::Active(); }

// ---- What queues it

void Interlude::Enabled() {
  auto queueOn = [this]<class Event>(Event) {
    GameEventManager::ListenWhileEnabled<Event>(this, &Interlude::OnQueueInterlude);
  };
  switch (triggerEvent) {
    case TriggerEvent::Manual: return;
    case TriggerEvent::LevelConditionMet: return queueOn(GameEvent_LevelConditionMet());
    case TriggerEvent::LevelScoreChanged: return queueOn(GameEvent_LevelScoreChanged());
    case TriggerEvent::LevelTransitionInComplete: return queueOn(GameEvent_LevelTransitionInComplete());
    case TriggerEvent::LevelTransitionOutComplete: return queueOn(GameEvent_LevelTransitionOutComplete());
    case TriggerEvent::LevelComplete: return queueOn(GameEvent_LevelComplete());
    case TriggerEvent::ObjectPlaced: queueOn(GameEvent_ObjectPlaced()); break;
    case TriggerEvent::ObjectSnapped: queueOn(GameEvent_ObjectSnapped()); break;
  }
  GameEventManager::ListenWhileEnabled<GameEvent_LevelConditionMet>(this, &Interlude::CheckInterludeStatus);
}

void Interlude::OnQueueInterlude(GameEventData&) {
  if (triggerChance < 1 && TheRandom.Unit() > triggerChance) Bypass = true;
  else QueueInterlude();
}

void Interlude::CheckInterludeStatus(GameEventData&) {
  if (!eventDidTrigger) QueueInterlude();
}

bool Interlude::TryDoInterlude() const {
  if (triggerEvent != TriggerEvent::LevelConditionMet || requiredSolutionId.empty()) return true;
  return currentLevel && currentLevel->Level() && currentLevel->Level()->solvedSolutionId == requiredSolutionId;
}

bool Interlude::IsOutstanding() const {
  bool comesAfterwards =
      triggerEvent == TriggerEvent::LevelComplete || triggerEvent == TriggerEvent::LevelTransitionOutComplete;
  return !Bypass && !eventDidComplete && !comesAfterwards && object().IsActive();
}

// ---- From being queued to its end

void Interlude::QueueInterlude() {
  Bypass = !TryDoInterlude();
  if (Bypass) return;
  eventQueued = true;
  if (eventDidComplete) return;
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
  if (isTimedEvent) InterludeEventPerformed();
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
  if (doCompleteLevel) currentLevel->CompleteLevel();
  else if (deactivateLevelOnInterlude) currentLevel->SetInteractable(true);
}

void Interlude::ResetInterlude() { eventDidTrigger = eventDidPerform = eventDidComplete = false; }
