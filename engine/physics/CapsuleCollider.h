#pragma once
#include "engine/physics/Collider.h"

// A box whose shorter sides are half circles.
class CapsuleCollider : public Collider {
 public:
  Vec2 Size() const { return size; }  // before the object's scale
  void SetSize(Vec2 newSize);

  SETTINGS(Collider, size)

 protected:
  std::vector<Hull> MakeShape() const override;

 private:
  Vec2 size{1, 2};
};
