#pragma once
#include "engine/core/Component.h"

class LevelObject;

// Knows what is right for some rings of a dance. It is asked whenever one of them is let go, or one of their children
// has turned, and places them once all is right.
class SolveChecker : public Component {
 public:
  bool isSolved = false;
  SETTINGS(Component, isSolved)

  virtual bool CheckIsSolved(LevelObject& callingObject) = 0;
};
