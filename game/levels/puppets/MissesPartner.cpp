#include "game/levels/puppets/MissesPartner.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MissesPartner)

static bool LookAtEachOther(const DragObject& left, const DragObject& right) {
  constexpr float nextHook = 2, nearly = 0.5f;  // units
  const float way = right.object().Position().x - left.object().Position().x;
  return left.InsideTarget() && right.InsideTarget() && std::abs(way - nextHook) < nearly;
}

void MissesPartner::Show() {
  const auto isAloneOnTheLeft = [this](const DragObject* one) {
    return std::ranges::none_of(leftwards, [one](const DragObject* other) { return LookAtEachOther(*one, *other); });
  };
  const auto isAloneOnTheRight = [this](const DragObject* one) {
    return std::ranges::none_of(rightwards, [one](const DragObject* other) { return LookAtEachOther(*other, *one); });
  };
  const auto one = std::ranges::find_if(rightwards, isAloneOnTheLeft);
  const auto other = std::ranges::find_if(leftwards, isAloneOnTheRight);
  if (one == rightwards.end() || other == leftwards.end()) return;
  pictures[0]->sprite = (*one)->renderer->sprite;
  pictures[1]->sprite = (*other)->renderer->sprite;
}
