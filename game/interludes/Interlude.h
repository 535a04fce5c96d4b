#pragma once
#include "engine/core/Task.h"
#include "engine/core/Tweens.h"
#include "game/audio/QueueMusic.h"

class AnimationOverride;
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
  std::string requiredSolutionId;          // with LevelConditionMet or -Complete: plays only after this solution
  float eventStartDelay = 1;               // seconds from being queued to the start
  float eventEndDelay = 1;                 // and from being performed to the end
  bool isTimedEvent = false;               // it counts as performed as soon as it starts
  float triggerChance = 1;                 // 0 to 1, that an event queues it
  bool deactivateLevelOnInterlude = true;  // no input from when it is queued to its end
  bool hideCursorDuringInterlude = false;
  bool preventCursorReenable = false;  // until the next level has come in, unless a menu comes first
  bool doCompleteLevel = false;        // its end completes the level
  bool allowPauseDuringInterlude = true;
  bool resumeMusicFromPlaybackTime = false;  // after a pause, and not where the beat has got to meanwhile
  Ref<QueueMusic> musicQueue;                // asked for when it starts; may be empty
  float musicQueueDelay = 0;                 // seconds later

  SETTINGS(Component, triggerEvent, requiredSolutionId, eventStartDelay, eventEndDelay, isTimedEvent, triggerChance,
           deactivateLevelOnInterlude, hideCursorDuringInterlude, preventCursorReenable, doCompleteLevel,
           allowPauseDuringInterlude, resumeMusicFromPlaybackTime, musicQueue, musicQueueDelay)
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
  bool AllowPause() const { return (allowPauseDuringInterlude || !InterludeInProgress()) && !AnimationIsLoading(); }
  bool AnimationIsLoading() const;
  bool IsOutstanding() const;  // its level does not complete before it is over

  void QueueInterlude();
  virtual void Refuse();  // it will not play, unless it does already, and its level does not wait for it (extend)
  void SetInterludeStartDelay(float startDelay) { eventStartDelay = startDelay; }
  void ResetInterlude();                   // so that it can play again
  virtual void InterludeEventPerformed();  // called when the scene has been performed; acts once
  virtual void TestInterlude();            // for developers: the scene alone, at once

  // ---- Hooks of the scenes
  virtual void OnLevelRandomized(LevelRandomizer&) {}
  virtual void OnTrigger() {}  // the scene begins
  virtual void OnPerformed() {}
  virtual void OnComplete() {}  // it is about to end

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

  bool ComesAfterwards() const;   // once its level is completed
  bool IsInRunningLevel() const;  // which has not been restarted or left
  void ReturnInput();             // which a level that is won keeps to itself

  TweenId interludeTrigger = 0;  // the pending start

 private:
  void OnQueueInterlude(GameEventData& data);
  void CheckInterludeStatus(GameEventData& data);
  void ReenableCursor(GameEventData& data);
  void GamePaused(GameEventData& data);

  bool TryDoInterlude() const;
  Task<> Prepare();
  Routine DeactivateLevel();
  void StartInterlude();
  void EndInterludeEvent();

  Ref<AnimationOverride> m_animationOverride;
  bool m_wasQueued = false;  // since it was last reset
  float m_musicPauseTime = 0;
};
