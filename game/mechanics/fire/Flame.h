#pragma once
#include <optional>

#include "engine/core/Component.h"
#include "engine/core/Layers.h"
#include "engine/maths/Vector.h"

ENUM(FlameType, None, Normal, Magic)  // a normal one burns a candle down, a magic one lets it grow

// The fire of a candle or a match. Its object is there as long as it burns.
class Flame : public Component {
 public:
  // Of what may not light others.
  static constexpr LayerName AVOID_OBJECT_COLLISIONS_LAYER = "LocalCollision2";

  ::FlameType FlameType = ::FlameType::None;
  SETTINGS(Component, FlameType)

  bool IsLit() const { return FlameType != ::FlameType::None; }
  void SetFlameType(::FlameType flameType, bool allowCollisions);
  void SetScale(float scale);  // times its first one
  void SetAllowCollisions(bool allow);

 private:
  std::optional<Vec3> m_startScale;
};
