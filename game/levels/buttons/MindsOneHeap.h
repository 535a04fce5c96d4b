#pragma once
#include "game/answers/Reason.h"

class Groupables;
class SpriteRenderer;

// All things of a puzzle lie in one heap, and aren't in order; or else the hand rests for long. It makes one think of
// two that are alike but lie apart, where the bubble doesn't cover them.
class MindsOneHeap : public Reason {
 public:
  Ref<Groupables> puzzle;
  Ref<SceneObject> bubble;
  std::vector<Ref<SpriteRenderer>> wishes;  // in it
  SETTINGS(Reason, puzzle, bubble, wishes)

  bool Holds() const override;
  void Show() override;
};
