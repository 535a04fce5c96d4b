#pragma once
#include "engine/core/Component.h"

class GridObject;
class GridPuzzle;

// A cat has the shape of whatever it lies in. Held over a case that holds all else, it pours into the corner that is
// left there, whichever part of that it is over: three cells high, with a foot to one side. Its animator is told the
// "Shape": 1 with that foot above, 2 below. Let go there before, it goes back.
class Pours : public Component {
 public:
  Ref<GridPuzzle> into;
  Ref<SceneObject> tail;  // in the middle of the case, looks out of it on the right: turned to the side where she lies
  SETTINGS(Component, into, tail)

 protected:
  void PhysicsStep() override;

 private:
  void LeaveIfTight(GridObject& cat);
  void Show(int shape);

  int m_shape = 0;  // of the corner that is left; 0 for none
  bool m_isMirrored = false;
};
