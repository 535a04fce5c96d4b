#pragma once
#include "engine/physics/Collider.h"

class CircleCollider : public Collider {
 public:
  float Radius() const { return radius; }  // before the object's scale; an uneven one counts by its larger side
  void SetRadius(float newRadius);

  SETTINGS(Collider, radius)

 protected:
  std::vector<Hull> MakeShape() const override;

 private:
  float radius = 0.5f;
};
