#pragma once
#include "engine/physics/Collider.h"

// Joins the colliders on its object and below it that are marked as used by it. They keep their own bounds and shape;
// queries and contacts give the composite in their place.
class CompositeCollider : public Collider {
 public:
  SETTINGS(Collider)

  std::vector<Collider*> Parts() const;

 protected:
  std::vector<Hull> MakeShape() const override;
  bool IsShapeOutdated() const override;

 private:
  struct Joint {
    Ref<Collider> part;
    Affine place;  // of its plane in the composite's
    unsigned shapeVersion;
  };
  Joint Look(Collider& part) const;

  mutable std::vector<Joint> m_joints;
  mutable unsigned m_joinedAt = 0;
};
