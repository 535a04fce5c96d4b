#pragma once
#include "engine/physics/Collider.h"

class CircleCollider : public Collider {
 public:
  float Radius() const { return m_radius; }  // before the object's scale; an uneven one counts by its larger side
  void SetRadius(float radius);

  SETTINGS(Collider, m_radius)

 protected:
  std::vector<Hull> MakeShape() const override;

 private:
  float m_radius = 0.5f;
};
