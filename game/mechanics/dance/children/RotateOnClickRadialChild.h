#pragma once
#include "game/mechanics/dance/rings/RadialChild.h"

class SolveChecker;

// Turns where it stands, by the same step with each touch, until it is right. A hand that goes round it by the clock
// turns it that way.
class RotateOnClickRadialChild : public RadialChild {
 public:
  TweenDescription rotationTween{.time = 0.3f};
  float presetRotationInDegrees = 90;  // of one touch
  float requiredAngle = 0;             // degrees from how it was drawn
  bool lockOnCorrectAngle = false;     // once right, it stays so
  Ref<SolveChecker> solver;            // asked after each turn; that of its ring when left empty
  SETTINGS(RadialChild, rotationTween, presetRotationInDegrees, requiredAngle, lockOnCorrectAngle, solver)

  bool isAtCorrectAngle() const;
  float MissingTurn() const;  // degrees until it is there, the shorter way round

  bool IsSolved() override;
  void SetRotation(float degrees) override;

 protected:
  void Enabled() override;

 private:
  void Taken();
  void LetGo();
  void CheckIfSolved();
  Vec2 HandFromMiddle() const;

  float m_angle = 0;     // where it stands, however it may wiggle
  float m_required = 0;  // likewise, in its ring
  Vec2 m_hand;           // where it was taken, from its middle
};
