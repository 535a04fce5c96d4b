#pragma once
#include "engine/physics/Collider.h"

// An open chain of edges, solid from both sides. It has no inside.
class EdgeCollider : public Collider {
 public:
  const std::vector<Vec2>& Points() const { return m_points; }  // in the object's own plane
  void SetPoints(std::vector<Vec2> points);

  SETTINGS(Collider, m_points)

 protected:
  std::vector<Hull> MakeShape() const override;

 private:
  std::vector<Vec2> m_points{{-0.5f, 0}, {0.5f, 0}};
};
