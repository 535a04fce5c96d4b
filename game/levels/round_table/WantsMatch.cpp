#include "game/levels/round_table/WantsMatch.h"

#include <algorithm>

#include "game/levels/dance/children/RotateOnClickRadialChild.h"

REGISTER_COMPONENT(WantsMatch)

bool WantsMatch::IsDue() const {
  auto isRight = [](const RotateOnClickRadialChild* plate) { return plate->isAtCorrectAngle(); };
  return Beckons::IsDue() && std::ranges::none_of(plates, isRight);
}
