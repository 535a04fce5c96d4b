#pragma once
#include "game/objects/Draggables.h"

// The loose stars of one picture after another. All is in order once the level says that the last one is complete.
class TelescopeDraggables : public Draggables {
 public:
  SETTINGS(Draggables)

  bool CanBeSolved = false;

  bool CheckSolved() override { return CanBeSolved; }
  int GetSolutionId() override { return 0; }
};
