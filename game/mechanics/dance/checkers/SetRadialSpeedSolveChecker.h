#pragma once
#include "game/mechanics/dance/checkers/SolveChecker.h"

class RadialObject;

// Right once the ring has turned fast enough for long enough, when it is let go while it turns. It runs on a little.
class SetRadialSpeedSolveChecker : public SolveChecker {
 public:
  float requiredMinimumRotationPerSecond = 1;  // half the turned angle, in radians
  float timeRequiredForRotation = 2;           // seconds
  float successAngleDist = 90;                 // degrees for each second in which it comes to rest
  Ref<RadialObject> evaluatedObject;
  Ref<SceneObject> grows;       // as it comes nearer to being right; may be empty
  Vec2 growsBetween{0.92f, 1};  // its sizes
  SETTINGS(SolveChecker, requiredMinimumRotationPerSecond, timeRequiredForRotation, successAngleDist, evaluatedObject,
           grows, growsBetween)

  bool isRotating() const { return m_rotatesFor > 0; }
  bool hasPassed() const { return m_rotatesFor > timeRequiredForRotation; }

  bool CheckIsSolved(LevelObject& callingObject) override;

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  float m_before = 0;      // its angle in the last frame
  float m_rotatesFor = 0;  // seconds, without slowing down
};
