#pragma once
#include "game/behaviours/looks/Answers.h"

class DragObject;

// A cap that hops as soon as everybody stands in the photo, and nobody wears it.
class WantsToBeWorn : public Answers {
 public:
  std::vector<Ref<DragObject>> heads;
  SETTINGS(Answers, heads)

 protected:
  bool IsDue() const override;
};
