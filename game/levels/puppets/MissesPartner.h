#pragma once
#include "game/answers/Reason.h"

class DragObject;
class SpriteRenderer;

// The wish in a thought of a couple: two puppets face to face who have nobody yet that looks back at them.
class MissesPartner : public Reason {
 public:
  std::vector<Ref<DragObject>> rightwards, leftwards;  // by where they look
  std::vector<Ref<SpriteRenderer>> pictures;           // of one of each
  SETTINGS(Reason, rightwards, leftwards, pictures)

  void Show() override;
};
