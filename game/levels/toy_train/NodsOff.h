#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class DragObjectBase;
class LevelInterface;
class Shuffleables;

// Whoever rides in a row of wagons nods off after each move, and leans on a neighbour: all on the left one, and one on
// the right. Who has no shoulder there topples over. Their animators, on the first child of each wagon, get the
// triggers "Leans", "Topples" and, once the hand takes a wagon, "Wakes".
class NodsOff : public Component {
 public:
  Ref<DragObjectBase> contrary;  // the wagon of the one that leans to the right
  SETTINGS(Component, contrary)

 protected:
  void Enabled() override;

 private:
  void PickedUp(DragObjectBase&);
  void LetGo(DragObjectBase&);
  void HasComeIn(LevelInterface&);
  void NodSoon(float seconds);
  void Nod();
  Shuffleables& Row() const;

  TweenId m_next = 0;
  int m_again = 3;  // times that they show it anew: once only after the hand has moved a wagon
};
