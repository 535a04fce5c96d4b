#pragma once
#include "game/behaviours/looks/Wish.h"

class DragObject;
class SpriteRenderer;

// The wish in a thought of a couple: two puppets face to face who have nobody yet that looks back at them.
class MissesPartner : public Wish {
 public:
  std::vector<Ref<DragObject>> rightwards, leftwards;  // by where they look
  std::vector<Ref<SpriteRenderer>> pictures;           // of one of each
  SETTINGS(Wish, rightwards, leftwards, pictures)

 protected:
  void Choose() override;
};
