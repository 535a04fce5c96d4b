#pragma once
#include "engine/core/Component.h"

class Guest;
struct GameEventData;

// A date stone in a bowl, hidden in the food. A spoon that meets it brings it to light, but never gets hold of it: it
// slips on ahead of the hand, past the fences too. Only a tongue can keep it: whoever has one stretches towards it once
// it lies before them, and gets it when the hand touches it, their food or them.
class SlipperyStone : public Component {
 public:
  std::vector<Ref<Guest>> spoons;
  Ref<Guest> tongue;
  Ref<SceneObject> mound;  // of food above it, as long as it is hidden
  float farthest = 2.7f;   // that it lies from the middle of the bowl
  Vec2 leftAt;             // by the tongue
  SETTINGS(Component, spoons, tongue, mound, farthest, leftAt)

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void Pressed(GameEventData& data);
  Vec2 WayOfHand();
  bool IsBeforeTongue() const;
  void SlipFrom(Vec2 spoon, Vec2 way);
  void BeTaken();
  void StayWithTongue();
  void ComeToLight();
  Vec2 InBowl(Vec2 at) const;

  Vec2 m_slip;               // units a second
  Vec2 m_hand;               // where it was just now
  float m_beforeTongue = 0;  // seconds since it was last asked for
};
