#pragma once
#include "engine/core/Tweens.h"
#include "game/objects/ObjectController.h"

class Animator;
class ClickTrigger;
class DragObjectBase;
class LevelInterface;
class Shuffleables;

// Whoever rides in a row of wagons nods off after each move, and leans on a neighbour: all on the left one, and one on
// the right. Who has no shoulder there topples over. As soon as all sleep, the engine pushes against the gate until
// the hand lifts it. Then the train starts with a jerk. Somebody heavy holds all who sit before them; whoever sits
// behind flies up, and out of the last wagon. What is heavy also shakes all others as it is put down. The animators on
// the first child of each wagon get the triggers "Leans", "Topples", "Sways", "HangsOn", "FallsOut" and, once the hand
// takes a wagon, "Wakes"; that of the engine gets "Pushes", that of the train "Jerks" and "Shakes".
class NodsOff : public ObjectController {
 public:
  Ref<DragObjectBase> contrary;  // the wagon of the one that leans to the right
  Ref<DragObjectBase> heavy;
  Ref<ClickTrigger> gate;
  Ref<Animator> engine, train;
  SETTINGS(ObjectController, contrary, heavy, gate, engine, train)
  OPERATIONS(ObjectController, Startle)

  void Startle();  // something loud has woken them: who slept well soon sleeps again

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void PickedUp(DragObjectBase&);
  void LetGo(DragObjectBase& wagon);
  void ShakeOthers();
  void HasComeIn(LevelInterface&);
  void GateLifted(ClickTrigger&);
  void NodSoon(float seconds);
  void Nod();
  void PushSoon(float seconds);
  void Push();
  void LetWagonsMove(bool mayMove);
  Shuffleables& Row() const;

  TweenId m_next = 0;
  int m_again = 3;          // times that they show it anew: once only after the hand has moved a wagon
  bool m_allSleep = false;  // each on a shoulder
};
