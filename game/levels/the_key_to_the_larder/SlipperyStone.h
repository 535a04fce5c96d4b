#pragma once
#include "engine/core/Component.h"

class Guest;

// A date stone in a bowl, hidden in the food. A spoon that meets it brings it to light, but never gets hold of it: it
// slips on, past the fences too. Only a tongue can keep it, once it lies before whoever has one.
class SlipperyStone : public Component {
 public:
  std::vector<Ref<Guest>> spoons;
  Ref<Guest> tongue;       // waits until it lies there
  Ref<SceneObject> mound;  // of food above it, as long as it is hidden
  Vec2 room{0.9f, 2.7f};   // the nearest and the farthest that it lies from the middle of the bowl
  Vec2 leftAt;             // by the tongue
  SETTINGS(Component, spoons, tongue, mound, room, leftAt)

 protected:
  void Update() override;

 private:
  void SlipFrom(Vec2 spoon);
  void StayWithTongue();
  void ComeToLight();
  Vec2 InBowl(Vec2 at) const;

  Vec2 m_slip;  // units a second
  bool m_isMet = false, m_isBeforeTongue = false;
};
