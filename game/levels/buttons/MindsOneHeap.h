#pragma once
#include "game/answers/Reason.h"

class DragObject;
class Groupables;

// All things of a puzzle lie in one heap, which is none: an arm reaches in, and draws it apart.
class MindsOneHeap : public Reason {
 public:
  Ref<Groupables> puzzle;
  SETTINGS(Reason, puzzle)

  bool Holds() const override;
  void Show() override;

 private:
  void DrawApart();
};
