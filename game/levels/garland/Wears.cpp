#include "game/levels/garland/Wears.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"

REGISTER_COMPONENT(Wears)

void Wears::Started() {
  std::ranges::sort(things, {}, [](const SceneObject* thing) { return thing->Position().x; });
  for (std::size_t i = 0; i < things.size(); ++i) {
    SceneObject& thing = *things[i];
    thing.SetParent(places[i]);
    TheTweens.MoveLocal(thing, {0, 0, thing.LocalPosition().z}, seconds, {.ease = Ease::OutQuad});
    TheTweens.TurnLocalTo(thing, 0, seconds, {.ease = Ease::OutQuad});
    TheTweens.Scale(thing, {1, 1, 1}, seconds, {.ease = Ease::OutQuad});
  }
}
