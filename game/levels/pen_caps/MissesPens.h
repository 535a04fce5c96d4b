#pragma once
#include "game/behaviours/motion/Beckons.h"

class DragObject;

// Whoever takes a group photo. Once all that its others say holds, they miss those who haven't come to it.
class MissesPens : public Beckons {
 public:
  std::vector<Ref<DragObject>> pens;
  SETTINGS(Beckons, pens)

 protected:
  bool IsDue() const override;
};
