#pragma once
#include "engine/core/Tweens.h"
#include "game/levels/dance/checkers/SolveChecker.h"

class RadialObject;

// Beside a ring that comes later than the others, and is then pulled outwards, turned a little, and pulled outwards
// once more. It shows again and again which way it can go. That ring has runInit off.
class StrawberryPhaseManager : public SolveChecker {
 public:
  enum class StrawberryState { NOT_PRESENT, MOVE_AWAY_FROM_CENTER, ROTATE, MOVE_TO_END };

  Ref<LevelObject> transitionInAfterPhase;  // it comes once this is placed
  float targetInitialRad = 4;               // units: where the first pull ends
  float targetAngle = 0;                    // degrees: there it is right, and at each sixth of a round from there
  float acceptableErrorRange = 12;          // degrees beside that
  float outsideRadius = 8;                  // units: from there on it leaves
  SETTINGS(SolveChecker, transitionInAfterPhase, targetInitialRad, targetAngle, acceptableErrorRange, outsideRadius)

  StrawberryState currState = StrawberryState::NOT_PRESENT;

  bool CheckIsSolved(LevelObject& callingObject) override;

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void Enter(LevelObject&);
  float OffPlace() const;  // degrees to the next one where it is right
  void PointSoon(float seconds);
  void Point();
  void PointOut(float off);
  void PointOutwards();

  TweenId m_next = 0;
  Ref<RadialObject> m_strawberries;
};
