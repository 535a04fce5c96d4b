#pragma once
#include "game/behaviours/motion/Beckons.h"

class Groupables;
class SpriteRenderer;

// Beckons once all things of a puzzle lie in one heap, and aren't in order. It thinks of two that are alike but lie
// apart, where the bubble doesn't cover them.
class MindsOneHeap : public Beckons {
 public:
  Ref<Groupables> puzzle;
  Ref<SceneObject> bubble;
  std::vector<Ref<SpriteRenderer>> wishes;  // in it
  SETTINGS(Beckons, puzzle, bubble, wishes)

 protected:
  bool IsDue() const override;
  void Beckon() override;
};
