#pragma once
#include "engine/animation/Animator.h"
#include "engine/core/Ease.h"
#include "game/interludes/cat/CatEvent.h"

class AudioClip;
class SpriteRenderer;

// The cat climbs up from below the screen as something grows there: little by little in steps, at once in a jump. Its
// animator knows the triggers "Step", "Jump", "Land" and "Walk", and calls the operations. No level waits for it.
class CatClimb : public CatEvent {
 public:
  CatClimb() { triggerEvent = TriggerEvent::Manual; }  // what it climbs on calls it

  Ref<SceneObject> cat;  // its picture, moved below its parent
  float jumpSpeed = 1;   // seconds for each unit
  float preJumpDelay = 0.25f;
  Ease jumpTweenType = Ease::Linear;
  float jumpCancelDistance = 2;  // from so many units on it jumps; and so far below its goal it begins to land
  Vec2 firstJumpOffset;          // where the first jump leads
  std::vector<Asset<AudioClip>> JumpSfx, LandSfx, CatSfx;

  SETTINGS(CatEvent, cat, jumpSpeed, preJumpDelay, jumpTweenType, jumpCancelDistance, firstJumpOffset, JumpSfx, LandSfx,
           CatSfx)
  OPERATIONS(CatEvent, SetAnimState, AnimStepUp, AnimWalkCycleComplete, ClimbBy, ClimbTo)

  // ---- State, readable by all
  Ref<SpriteRenderer> catRenderer;
  Vec2 initialSpriteOffset;    // of the cat, before it went below the screen
  float accumulatedClimb = 0;  // asked for while it was climbing
  std::string currentState;    // as the animation has last told
  bool catIsClimbing = false;
  bool isFirstJump = true;

  float HalfHeight() const;

  void StartCatClimb(Vec2 climbStart);  // onto this point, below its parent
  void DoClimb(float climbDistance);    // or later, when it is climbing
  void DoClimb(Vec2 climbPos);          // until it stands there
  // For content, which can't tell the two apart:
  void ClimbBy(float distance) { DoClimb(distance); }
  void ClimbTo(float height) { DoClimb(Vec2{0, height}); }

  // ---- Called by its animation
  void SetAnimState(const std::string& state) { currentState = state; }
  void AnimStepUp();
  void AnimWalkCycleComplete();  // a step is done, or a landing

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void Jump(float height);
  void Land(float height);

  Ref<Animator> m_catAnim;
  AnimatorState m_catAnimState;  // when it was switched off
  TweenId m_climbTween = 0;
};
