#pragma once
#include "game/answers/Reason.h"

class IndexedAttribute;

// Somebody wet. As long as the hand only puts umbrellas from here to there, and all are folded, they ask for an open
// one.
class WantsRoof : public Reason {
 public:
  std::vector<Ref<IndexedAttribute>> umbrellas;
  SETTINGS(Reason, umbrellas)

  bool Holds() const override;
};
