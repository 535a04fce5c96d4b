#pragma once
#include "engine/core/Component.h"

struct GameEventData;

// The guest, still on the way. With each course it gets a little further.
class SnailGuest : public Component {
 public:
  std::vector<Vec2> stops;  // where it has got to by the end of each dance
  float speed = 0.2f;       // units a second
  SETTINGS(Component, stops, speed)

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void NextCourse(GameEventData&) { ++m_course; }

  int m_course = -1;
};
