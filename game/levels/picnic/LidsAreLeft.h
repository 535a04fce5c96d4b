#pragma once
#include "game/answers/Reason.h"

class TupperwareLids;

// Once a lid has been tried on the pile, until all of them lie there.
class LidsAreLeft : public Reason {
 public:
  Ref<TupperwareLids> lids;
  SETTINGS(Reason, lids)

  bool Holds() const override;
};
