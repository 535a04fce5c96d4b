#include "game/levels/layer_cake/StandsUpright.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "game/mechanics/piles/StackablesY.h"

REGISTER_COMPONENT(StandsUpright)

void StandsUpright::Settle() {
  constexpr float slides = 0.7f, later = 0.06f;  // seconds; each than the one below it
  const auto& layers = pile->dragObjects;
  const float x = (*layers)[0]->object().Position().x;
  float delay = 0;
  for (const DragObject* layer : *layers)
    TheTweens.MoveX(layer->object(), x, slides, {.ease = Ease::OutBack, .delay = delay += later});
}
