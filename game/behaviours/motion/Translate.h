#pragma once
#include "engine/core/Component.h"

class SpriteRenderer;

// Travels steadily, as a cloud or a bird does, and ends once it has left the view.
class Translate : public Component {
 public:
  INNER_ENUM(Space, World, Self)

  Vec3 direction;
  float speed = 1;                  // units per second
  Space space = Space::World;       // Self: the direction turns with its object
  bool keepAlive = false;           // it goes on for ever
  float maxAllowableDistance = 20;  // from the middle of the world; beyond it ends, seen or not,
  float minumumLifespan = 5;        // but not in its first seconds
  SETTINGS(Component, direction, speed, space, keepAlive, maxAllowableDistance, minumumLifespan)

 protected:
  void Started() override;
  void Update() override;

 private:
  Ref<SpriteRenderer> m_spriteRenderer;
  bool m_wasVisible = false;
  double m_startTime = 0;
};
