#pragma once
#include "game/answers/Reason.h"

class DragObject;

// Whoever takes a group photo. Once all that its others say holds, they miss those who haven't come to it.
class MissesPens : public Reason {
 public:
  std::vector<Ref<DragObject>> pens;
  SETTINGS(Reason, pens)

  bool Holds() const override;
};
