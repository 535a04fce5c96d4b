#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Level;
class LevelObject;

// The loose end of a ball of wool: it dangles from its object, trails behind the ball, and lies down on the floor. Once
// the ball is placed, it is wound up. Its own line draws it.
class YarnEnd : public Component {
 public:
  float length = 2.4f;
  float floor = -10;  // its height in the level
  Ref<LevelObject> ball;
  SETTINGS(Component, length, floor, ball)

 protected:
  void Started() override;
  void PhysicsStep() override;
  void LateUpdate() override;

 private:
  struct Knot {  // its place in the level, which may still slide
    Vec2 at, before;
  };
  Vec2 LevelAt() const;
  Vec2 Top() const;
  void LieDown(float stretch);  // of each piece

  Ref<Level> m_level;
  std::vector<Knot> m_knots;  // from the ball on
  float m_unwound = 1;        // a part of its length
};
