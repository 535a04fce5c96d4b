#pragma once
#include "game/answers/TriesAgain.h"
#include "game/mechanics/dance/checkers/SolveChecker.h"

class RadialObject;

// Beside a ring that comes later than the others, and is then pulled outwards, turned a little, and pulled outwards
// once more, where a touch will do if it is far enough by then. What is to be done shows in a short way there, and
// back. That ring has runInit off.
class StrawberryPhaseManager : public SolveChecker, public ITries {
 public:
  enum class StrawberryState { NOT_PRESENT, MOVE_AWAY_FROM_CENTER, ROTATE, MOVE_TO_END };

  Ref<LevelObject> transitionInAfterPhase;  // it comes once this is placed
  float targetInitialRad = 4;               // units: where the first pull ends
  float targetAngle = 0;                    // degrees: there it is right, and at each sixth of a round from there
  float acceptableErrorRange = 12;          // degrees beside that
  float outsideRadius = 8;                  // units: from there on it leaves, once it is right
  SETTINGS(SolveChecker, transitionInAfterPhase, targetInitialRad, targetAngle, acceptableErrorRange, outsideRadius)

  StrawberryState currState = StrawberryState::NOT_PRESENT;

  bool CheckIsSolved(LevelObject& callingObject) override;
  bool IsInVain() const override;
  void Try() override;

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void Enter(LevelObject&);
  void PointOut(float off);
  void PointOutwards();
  float Off() const;
  void Leave();

  Ref<RadialObject> m_strawberries;
};
