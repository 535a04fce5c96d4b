#pragma once
#include "game/answers/Answers.h"

class DragObject;

// A cap that hops as soon as everybody stands in the photo, and nobody wears it. One that doesn't fit whoever wears it
// sways on their head, once everybody has one and is seen.
class WantsToBeWorn : public Answers {
 public:
  std::vector<Ref<DragObject>> heads;
  SETTINGS(Answers, heads)

 protected:
  bool IsDue() const override;  // (replaces)
  void Beckon() override;       // (replaces)
};
