#include "game/levels/wallpaper/MindsPrints.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/answers/Answers.h"
#include "game/mechanics/sliding/PanObject.h"

REGISTER_COMPONENT(MindsPrints)

bool MindsPrints::IsDue() const {
  const auto* strip = object().Get<PanObject>();
  if (!strip || !strip->isBeingPanned || strip->Placed() || !Beckons::IsDue()) return false;
  constexpr float near = 0.05f;  // of the picture's height
  return std::ranges::any_of(offsets, [&](float offset) {
    const float way = offset - strip->panOffset.y;
    return std::abs(way - Round(way)) < near;
  });
}

void MindsPrints::Beckon() {
  Beckons::Beckon();
  if (thing) thing->Answer();
}
