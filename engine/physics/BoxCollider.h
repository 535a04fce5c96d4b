#pragma once
#include "engine/physics/Collider.h"

// Without a size it covers what is printed of the picture that its object shows when the collider begins to live, and
// its offset counts from there. Without a picture either, it is one unit wide and high.
class BoxCollider : public Collider {
 public:
  Vec2 Size() const { return Box().Size(); }  // before the object's scale
  void SetSize(Vec2 size);

  SETTINGS(Collider, m_size)

 protected:
  std::vector<Hull> MakeShape() const override;
  void Created() override;

 private:
  static constexpr Vec2 kOfPicture{-1, -1};
  Rect Box() const;  // without the offset

  Vec2 m_size = kOfPicture;
};
