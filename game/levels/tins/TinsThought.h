#pragma once
#include "game/answers/Reason.h"

class SpriteRenderer;
class WantsRoom;

// Why tins stand askew: a thought of one of those that would go together. It also comes once the door is free.
class TinsThought : public Reason {
 public:
  Ref<SpriteRenderer> wish;
  Ref<WantsRoom> door;
  SETTINGS(Reason, wish, door)

  bool Holds() const override;
  void Show() override;
};
