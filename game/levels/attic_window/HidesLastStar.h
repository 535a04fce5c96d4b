#pragma once
#include "game/answers/Reason.h"

class TelescopeLevel;

// All that can be seen of a picture's loose stars has its place, and somebody lies on what is missing.
class HidesLastStar : public Reason {
 public:
  Ref<TelescopeLevel> level;
  SETTINGS(Reason, level)

  bool Holds() const override;
};
