#include "game/levels/pond_water/MicroscopeEdge_RotateObject.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(MicroscopeEdge_RotateObject)

float MicroscopeEdge_RotateObject::UpdateInputRotation(Vec2 dragDelta) {
  constexpr float MIN_Y_MOVEMENT = 0.0001f, MAX_Y_MOVEMENT = 0.1f;  // units, in a sixtieth of a second
  const float now = Clamp(FullAngle(Pivot().LocalRotation()), minAngle(), maxAngle());
  const float most = MAX_Y_MOVEMENT * 60 * TheClock.frame;  // however long a frame takes, it turns as far as the hand
  const float way = std::min(std::abs(dragDelta.y), most);
  if (way < MIN_Y_MOVEMENT) return now;
  const float turn = std::copysign(way / most, dragDelta.y) * rotationSpeed * TheClock.frame;
  return Clamp(now + turn, minAngle(), maxAngle());
}
