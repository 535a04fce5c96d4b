#pragma once
#include "engine/physics/Collider.h"

class BoxCollider : public Collider {
 public:
  Vec2 Size() const { return m_size; }  // before the object's scale
  void SetSize(Vec2 size);

  SETTINGS(Collider, m_size)

 protected:
  std::vector<Hull> MakeShape() const override;

 private:
  Vec2 m_size{1, 1};
};
