#include "game/behaviours/motion/Hop.h"

#include "engine/core/SceneObject.h"

TweenId Hop(SceneObject& what, Vec2 to, float rise, float seconds, Callback<> onLanding) {
  auto fly = [=, hopping = Ref(&what), from = what.LocalPosition()](float part, float) {
    const Vec2 place = Lerp(from.xy(), to, part) + Vec2{0, 4 * rise * part * (1 - part)};
    if (hopping) hopping->SetLocalPosition(Vec3(place, from.z));
  };
  return TheTweens.Value(0, 1, seconds, {.onStep = {nobody, fly}, .onComplete = std::move(onLanding), .on = &what});
}
