#pragma once
#include "engine/render/DrawPart.h"

class ClickTrigger;
class ObscureCollider;
struct GameEventData;

// What somebody else holds on to. Pulled at, it is seen to give a little towards the hand, and springs back. So does
// who holds it, with a shorter reach, and what is simply stuck: that is a LevelObject, or has a ClickTrigger. What can
// be carried does so only while it can't be taken, as a box under others.
class GivesALittle : public DrawPart {
 public:
  Ref<ObscureCollider> thing;  // that is pulled at, and can't be taken as long as it is covered; none: itself
  float reach = 0.25f;         // units, however hard one pulls
  Vec2 only;                   // the one way that it gives, even to a hand that rests; none: wherever it is pulled
  std::string trigger;         // of its animator, once the hand lets go; may be empty
  SETTINGS(DrawPart, thing, reach, only, trigger)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Started() override;
  void Enabled() override;
  void PhysicsStep() override;

 private:
  void Pressed(GameEventData& data);
  void Touched(ClickTrigger& trigger);
  bool IsStuck() const;  // by what holds it, or stands on it
  bool IsHeld() const;

  bool m_isPulled = false;
  Vec2 m_from;  // where the hand took hold
  Vec2 m_given, m_speed;
};
