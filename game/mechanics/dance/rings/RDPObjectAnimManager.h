#pragma once
#include <deque>

#include "game/mechanics/dance/rings/TweenDescription.h"

class ExitStrategy;
class LevelObject;
class RadialChild;
class RadialDance;
class RadialObject;
struct GameEventData;

// Moves a ring, or one of its children, in step with the music. Whatever is asked for waits its turn: each step begins
// one thing. With nothing to do, what is placed wiggles.
class RDPObjectAnimManager : public Component {
 public:
  INNER_ENUM(AnimationOption, NO_ANIM, ROTATE_JIG)

  float beatsPerAnim = 1;                                       // of a step
  TweenDescription entranceAnimSetting{.type = Ease::OutBack};  // its delay comes from the ring
  TweenDescription idleSettings;                                // one wiggle, there and back
  AnimationOption placedAnimation = AnimationOption::NO_ANIM;
  bool autoCheckIdle = false;           // it wiggles whenever it is placed, not only when it is told to
  bool loopIdle = false;                // and goes on
  float idleForwardRotationAmount = 6;  // degrees: to one side with the first step, to the other one with the next
  float idleBackwardRotationAmount = 6;
  Ref<RDPObjectAnimManager> syncObject;  // it wiggles to the same side as that one; may be empty
  Ref<ExitStrategy> exitAnimation;       // of a ring: how it leaves once its dance is solved
  SETTINGS(Component, beatsPerAnim, entranceAnimSetting, idleSettings, placedAnimation, autoCheckIdle, loopIdle,
           idleForwardRotationAmount, idleBackwardRotationAmount, syncObject, exitAnimation)

  // ---- For one of the next steps, in the order of asking. Places are those below its parent.
  void SetEntrance(Vec2 location, float extraDelay);
  void SetupMovement(Vec2 location, const TweenDescription& description);
  void QueueWiggle(int times);
  void QueueExit(Callback<> exit);  // anything else that is to begin with a step
  void QueuePause(int steps);
  void SetGlobalDelay(float seconds);  // holds everything back by the steps that cover it
  void ClearTargetLocList();           // it stays where it is

  // ---- At once
  void RevealObject(float time, float delay);
  void RunPlacedAnimation();
  void Nudge();                          // it has been touched, and stays where it is
  void SetAnimating(TweenId animation);  // somebody else moves it

  bool IsAnimating() const;
  bool MovesForward() const;  // in this step, and not backward

 protected:
  void Created() override;
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  enum class AnimationState { NOT_SET, ENTRANCE, MOVING, PLACED, EXIT };
  struct Step {
    AnimationState state;
    Vec2 location;
    TweenDescription tween;
    Callback<> exit;
  };

  bool StepBegins();
  void TakeStep();
  void Idle();
  void Wiggle();
  void Move(const Step& step);
  void MovementFinished();
  bool DanceIsSolved() const;
  void PlayPlacedAnimation(GameEventData& data);
  void PlayExitAnimation(GameEventData& data);

  Ref<LevelObject> m_attachedTo;
  Ref<RadialDance> m_dance;
  std::deque<Step> m_steps;
  std::vector<TweenId> m_animations;
  TweenId m_move = 0;
  int m_heldBack = 0;  // steps that pass without anything
  bool m_hasEntered = false, m_isMoving = false, m_isPlacedIdling = false, m_hasWiggled = false, m_hasExited = false;
};
