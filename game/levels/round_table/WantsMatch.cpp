#include "game/levels/round_table/WantsMatch.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/mechanics/dance/children/RotateOnClickRadialChild.h"

REGISTER_COMPONENT(WantsMatch)

bool WantsMatch::AllPointTheSameWay() const {
  // Each that is right points outwards.
  auto direction = [](const RotateOnClickRadialChild& plate) {
    return AngleOf(plate.object().LocalPosition().xy()) - plate.MissingTurn();
  };
  constexpr float nearly = 1;
  return std::ranges::all_of(plates, [&](const RotateOnClickRadialChild* plate) {
    return std::abs(ShorterTurn(direction(*plate), direction(*plates.front()))) < nearly;
  });
}

bool WantsMatch::Holds() const {
  const auto isGone = [](const RotateOnClickRadialChild* plate) { return !plate; };
  if (std::ranges::any_of(plates, isGone)) return false;  // the next dance has begun
  auto isRight = [](const RotateOnClickRadialChild* plate) { return plate->isAtCorrectAngle(); };
  return (std::ranges::none_of(plates, isRight) || AllPointTheSameWay());
}
