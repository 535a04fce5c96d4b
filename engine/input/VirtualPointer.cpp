#include "engine/input/VirtualPointer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/render/Camera.h"

void VirtualPointer::SetPosition(Vec2 position) {
  position = {std::clamp(position.x, 0.0f, Camera::screen.x), std::clamp(position.y, 0.0f, Camera::screen.y)};
  if (Same(position, m_position)) return;
  m_position = position;
  moved();
}

// Half way is a quarter of the speed, for exact aiming.
void VirtualPointer::Push(Vec2 stick) {
  float tilt = std::sqrt(Vec2::Dot(stick, stick));
  if (tilt > 1) stick *= 1 / tilt, tilt = 1;
  SetPosition(m_position + stick * (tilt * speed * Camera::screen.y * TheClock.realFrame));
}
