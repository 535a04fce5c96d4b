#include "game/levels/buttons/BringsIntoGap.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(BringsIntoGap)

void BringsIntoGap::OnTrigger() {
  if (!IsInRunningLevel()) return;
  const Vec2 level = currentLevel->LevelTransform()->Position().xy();
  constexpr int steps = 24;
  float best = 0;
  for (int i = 0; i < steps * steps; ++i) {
    const Vec2 part{static_cast<float>(i % steps) / (steps - 1), static_cast<float>(i / steps) / (steps - 1)};
    const Vec2 at = from + Vec2{(to - from).x * part.x, (to - from).y * part.y};
    float free = room;
    for (const LevelObject* thing : currentLevel->allLevelObjects())
      if (thing) free = std::min(free, Length(thing->object().Position().xy() - level - at));
    constexpr float matter = 100;  // so much more than how far it is from the middle
    const float worth = matter * free - Length(at);
    if (i > 0 && worth <= best) continue;
    best = worth;
    object().SetPosition(Vec3(level + at, object().Position().z));
  }
  AnimSequenceInterlude::OnTrigger();
}
