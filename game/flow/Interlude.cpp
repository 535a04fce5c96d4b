#include "game/flow/Interlude.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Waits.h"
#include "engine/maths/Random.h"
#include "game/flow/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"

REGISTER_COMPONENT(Interlude)

void Interlude::Started() { currentLevel = LevelInterface::Active(); }

// ---- What queues it

void Interlude::Enabled() { ListenToTrigger(true); }
void Interlude::Disabled() { ListenToTrigger(false); }

template <class Event> void Interlude::Listen(bool listen, void (Interlude::*method)(GameEventData&)) {
  if (listen) GameEventManager::AddEventListener<Event>(this, method);
  else GameEventManager::RemoveEventListener<Event>(this, method);
}

void Interlude::ListenToTrigger(bool listen) {
  auto method = &Interlude::OnQueueInterlude;
  switch (triggerEvent) {
    case TriggerEvent::Manual: break;
    case TriggerEvent::LevelConditionMet: return Listen<GameEvent_LevelConditionMet>(listen, method);
    case TriggerEvent::LevelScoreChanged: return Listen<GameEvent_LevelScoreChanged>(listen, method);
    case TriggerEvent::LevelTransitionInComplete: return Listen<GameEvent_LevelTransitionInComplete>(listen, method);
    case TriggerEvent::LevelTransitionOutComplete: return Listen<GameEvent_LevelTransitionOutComplete>(listen, method);
    case TriggerEvent::LevelComplete: return Listen<GameEvent_LevelComplete>(listen, method);
    case TriggerEvent::ObjectPlaced:
      Listen<GameEvent_ObjectPlaced>(listen, method);
      return Listen<GameEvent_LevelConditionMet>(listen, &Interlude::CheckInterludeStatus);
    case TriggerEvent::ObjectSnapped:
      Listen<GameEvent_ObjectSnapped>(listen, method);
      return Listen<GameEvent_LevelConditionMet>(listen, &Interlude::CheckInterludeStatus);
  }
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
