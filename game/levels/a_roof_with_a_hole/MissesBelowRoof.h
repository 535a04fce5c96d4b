#pragma once
#include "game/answers/Reason.h"

class StarlitRoof;

// Of a thought of somebody below a roof: they miss light, as long as none comes in.
class MissesBelowRoof : public Reason {
 public:
  Ref<StarlitRoof> roof;
  SETTINGS(Reason, roof)

  bool Holds() const override;
};
