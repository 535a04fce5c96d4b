#pragma once
#include "engine/core/Routine.h"
#include "game/answers/TriesAgain.h"
#include "game/objects/ObjectController.h"

class Animator;
class ClickTrigger;
class DragObjectBase;
class LevelInterface;
class Shuffleables;

// Whoever rides in a row of wagons nods off after each move, and leans on a neighbour: all on the left one, and one on
// the right. Who has no shoulder there topples over, and whoever the heavy one sinks onto is squashed, unless they are
// sturdy or lean against it. As soon as all sleep, the train pushes against the gate, until the hand lifts that:
// before, the gate only opens and shuts. Then it starts with a jerk. The heavy one holds all who sit before them;
// whoever sits behind flies up, and out of the last wagon. What is heavy also shakes all others as it is put down. The
// animators on the first child of each wagon get the triggers "Leans", "Topples", "Squashed", "Sways", "HangsOn",
// "FallsOut" and, once the hand takes a wagon, "Wakes"; those of engine and train get "Pushes", that of the train
// "Opens", "Jerks", "Shakes" and, for the hand, "Stays".
class NodsOff : public ObjectController, public ITries {
 public:
  Ref<DragObjectBase> contrary;  // the wagon of the one that leans to the right
  Ref<DragObjectBase> heavy, sturdy;
  Ref<ClickTrigger> gate;
  Ref<Animator> engine, train;
  SETTINGS(ObjectController, contrary, heavy, sturdy, gate, engine, train)
  OPERATIONS(ObjectController, Startle)

  void Startle() { m_allSleep = false; }  // something loud has woken them
  bool IsInVain() const override { return !m_trial.IsRunning() && !IsSolved; }
  void Try() override;

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void HasComeIn(LevelInterface&);
  void PickedUp(DragObjectBase&);
  void LetGo(DragObjectBase& wagon);
  void ShakeOthers();
  void GateLifted(ClickTrigger&);
  void NodOff();
  const char* PoseOf(std::size_t place) const;
  Routine TryToLeave();
  Routine Jerk();
  Shuffleables& Row() const;

  Routine m_trial;
  bool m_allSleep = false;  // each on a shoulder
};
