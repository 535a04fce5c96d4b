#pragma once
#include "game/objects/DragObject.h"

// The upper half of a shell. Put back on the lower one it shuts it for good, and both sink to its place in the next
// larger one. It can't be shut on a smaller one that is still open: then that one asks to be first.
class ShellLid : public DragObject {
 public:
  Ref<LevelObject> after;  // in whose way it would be before that has its place
  Ref<ShellLid> inner;     // of the next smaller shell, if any
  Ref<SceneObject> lowerHalf;
  SETTINGS(DragObject, after, inner, lowerHalf)

 protected:
  void Enabled() override;
  bool CanPlace() const override;
  void OnPlaced() override;
  void OnLateDrop() override;

 private:
  void ItsTurn(LevelObject&);
  void LetTake(bool isTurn);
};
