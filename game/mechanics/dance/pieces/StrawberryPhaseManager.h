#pragma once
#include "game/mechanics/dance/checkers/SolveChecker.h"

class RadialObject;

// Beside a ring that comes later than the others, and is then pulled outwards, turned a little, and pulled outwards
// once more. Left alone, it shows again where it wants to go; once it is right, it goes there by itself after a while.
// That ring has runInit off.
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
  void Update() override;

 private:
  void Enter(LevelObject&);
  void PointOut(float off);
  void PointOutwards();
  float Off() const;
  void Leave();

  Ref<RadialObject> m_strawberries;
  float m_waits = 0;  // seconds until it shows that again
  int m_shown = 0;    // since it is right
};
