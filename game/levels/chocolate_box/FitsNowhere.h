#pragma once
#include "game/answers/Reason.h"

class GridObject;
class GridPuzzle;

// The box is nearly full, and what is left over fits into none of its gaps: somebody would help with that.
class FitsNowhere : public Reason {
 public:
  Ref<GridPuzzle> box;
  Ref<SceneObject> gap;  // goes to what is left over
  SETTINGS(Reason, box, gap)

  bool Holds() const override { return LeftOver(); }
  void Show() override;

 private:
  const GridObject* LeftOver() const;  // or null
};
