#pragma once
#include "engine/render/DrawPart.h"

// What an interface element shows within its rectangle.
class Graphic : public Drawable {
 public:
  Color color;
  bool raycastTarget = true;  // it stops the pointer

  SETTINGS(Drawable, color, raycastTarget)

  Rect Area() const;
  void SetTint(Color tint) { m_tint = tint; }              // by a control, times the colour
  void SetOpacity(float opacity) { m_opacity = opacity; }  // by a control

  void Show(DrawOrder& order, const Surroundings& around) const override;
  bool Touches(Vec2 world, const Surroundings& around) const override;

 protected:
  Color Ink(const Surroundings& around) const;

 private:
  Color m_tint;
  float m_opacity = 1;
};
