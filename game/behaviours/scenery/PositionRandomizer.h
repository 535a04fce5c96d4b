#pragma once
#include "engine/core/Component.h"
#include "engine/physics/BodyConstraints.h"

class Collider;
class Rigidbody;

// Puts its object somewhere in an area, whole, each time it is switched on.
class PositionRandomizer : public Component {
 public:
  INNER_ENUM(BoundsType, Screen, Custom)

  BoundsType boundsType = BoundsType::Screen;
  Ref<Collider> customBounds;  // the area, with Custom
  bool doRandomTilt = false;
  std::vector<float> randomRotations;  // one of these angles; empty: as a careless hand lays things down
  SETTINGS(Component, boundsType, customBounds, doRandomTilt, randomRotations)
  OPERATIONS(Component, RandomizePosition)

  void RandomizePosition();
  Vec2 GetRandomizedPosition() const;

 protected:
  void Created() override;
  void Enabled() override { RandomizePosition(); }

 private:
  Ref<Collider> m_collider;  // what has to fit in; its own, or one below
  Ref<Rigidbody> m_rigidbody;
  BodyConstraints m_initialConstraints;
};
