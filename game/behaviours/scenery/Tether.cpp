#include "game/behaviours/scenery/Tether.h"

#include "engine/core/SceneObject.h"
#include "engine/render/LineRenderer.h"

REGISTER_COMPONENT(Tether)

void Tether::LateUpdate() {
  auto* line = object().Get<LineRenderer>();
  if (!line || !hook) return;
  constexpr int kStretches = 12;
  const Vec2 from = hook->ToWorld(Vec3(eye)).xy(), to = object().Position().xy();
  line->worldSpace = true;
  line->points.clear();
  for (int i = 0; i <= kStretches; ++i) {
    const float part = static_cast<float>(i) / kStretches;
    line->points.push_back(Vec3(from + (to - from) * part + Vec2{0, -sag * HeadingOf(360 * part).sin}));
  }
}
