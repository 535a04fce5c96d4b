#pragma once
#include "engine/core/Component.h"

class LastGesture;
class MonthPlays;

// The corner of a month, beside the handle there. Once the month is full it plays, and the page flutters; then it
// follows the hand that pulls at it, and swings back unless it is torn off.
class TearsOff : public Component {
 public:
  std::vector<Ref<SceneObject>> page;  // all that comes off, on the same spot
  Vec2 nail;                           // that it hangs from
  Ref<LastGesture> gesture;
  Ref<MonthPlays> month;
  SETTINGS(Component, page, nail, gesture, month)

 protected:
  void Started() override;
  void Update() override;

 private:
  void FollowHand();

  Vec3 m_corner, m_page;  // where they belong
  Vec2 m_pulled;          // how far the corner is now
  float m_seconds = 0;    // since the month was full
};
