#pragma once
#include "engine/core/Component.h"

// As long as the player is a cat in the level, a whole arm reaches in from below, in place of the small paw.
class PlayersPaw : public Component {
 public:
  Ref<SceneObject> arm;  // its position is the tip
  SETTINGS(Component, arm)

 protected:
  void LateUpdate() override;
  void Disabled() override;

 private:
  static constexpr float m_patience = 1.2f;  // seconds

  void Show(bool isShown);
  Vec2 Reach(Vec2 goal, bool grabs);

  float m_pressed = 0;  // 0 to 1, on the way
  float m_reach = 0;    // likewise, from the edge of the table to where the player points
  float m_rests = 0;    // seconds since that has moved
  Vec2 m_goal;
};
