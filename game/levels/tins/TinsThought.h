#pragma once
#include "game/answers/Reason.h"

class SpriteRenderer;
class WantsRoom;

// Why tins stand askew: a thought of three that would go together. It also comes to whoever doesn't go on
// once the door is free.
class TinsThought : public Reason {
 public:
  std::vector<Ref<SpriteRenderer>> wish;  // from the bottom up
  Ref<WantsRoom> door;
  SETTINGS(Reason, wish, door)

  bool Holds() const override;
  void Show() override;
};
