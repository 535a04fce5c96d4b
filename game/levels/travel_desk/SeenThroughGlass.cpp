#include "game/levels/travel_desk/SeenThroughGlass.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(SeenThroughGlass)

void SeenThroughGlass::LateUpdate() {
  const Vec2 at = glass->LocalPosition().xy(), larger = object().LocalScale().xy();
  object().SetLocalPosition(Vec3(at - at * larger, object().LocalPosition().z));
}
