#pragma once
#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/core/Tweens.h"

class LevelInterface;
class LevelRandomizer;
struct GameEventData;

// A short scene inside a level: the cat's visit, a curtain, a message. One of the level's events or a script queues it;
// it takes the level's input away, plays, and gives the input back or completes the level.
class Interlude : public Component {
 public:
  INNER_ENUM(TriggerEvent, Manual, LevelConditionMet, LevelScoreChanged, LevelTransitionInComplete,
             LevelTransitionOutComplete, ObjectPlaced, ObjectSnapped, LevelComplete)

  TriggerEvent triggerEvent = TriggerEvent::LevelConditionMet;
  std::string requiredSolutionId;          // with LevelConditionMet: plays only after this solution
  float eventStartDelay = 1;               // seconds from being queued to the start
  float eventEndDelay = 1;                 // and from being performed to the end
  bool isTimedEvent = false;               // it counts as performed as soon as it starts
  float triggerChance = 1;                 // 0 to 1, that an event queues it
  bool deactivateLevelOnInterlude = true;  // no input meanwhile
  bool doCompleteLevel = false;            // its end completes the level
  bool allowPauseDuringInterlude = true;

  SETTINGS(Component, triggerEvent, requiredSolutionId, eventStartDelay, eventEndDelay, isTimedEvent, triggerChance,
           deactivateLevelOnInterlude, doCompleteLevel, allowPauseDuringInterlude)
  OPERATIONS(Component, QueueInterlude, InterludeEventPerformed)

  // ---- State, readable by all
  Ref<LevelInterface> currentLevel;  // known once it has started
  bool Bypass = false;               // it will not play, and its level does not wait for it
  bool eventQueued = false;
  bool eventDidTrigger = false;
  bool eventDidPerform = false;
  bool eventDidComplete = false;

  bool InterludeInProgress() const { return eventDidTrigger && !eventDidComplete; }
  bool InterludeIsEndingLevel() const { return eventQueued && doCompleteLevel; }
  bool AllowPause() const { return allowPauseDuringInterlude || !InterludeInProgress(); }

  bool IsOutstanding() const;  // its level does not complete before it is over

  void QueueInterlude();
  void ResetInterlude();                   // so that it can play again
  virtual void InterludeEventPerformed();  // called when the scene has been performed; acts once

  // ---- Hooks of the scenes
  virtual void OnLevelRandomized(LevelRandomizer&) {}
  virtual void OnTrigger() {}  // the scene begins
  virtual void OnPerformed() {}
  virtual void OnComplete() {}  // it is about to end

 protected:
  void Started() override;
  void Enabled() override;

  TweenId interludeTrigger = 0;  // the pending start

 private:
  void OnQueueInterlude(GameEventData& data);
  void CheckInterludeStatus(GameEventData& data);
  bool TryDoInterlude() const;
  Routine DeactivateLevel();
  void StartInterlude();
  void EndInterludeEvent();
};
