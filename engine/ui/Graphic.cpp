#include "engine/ui/Graphic.h"

#include "engine/core/SceneObject.h"
#include "engine/render/DrawOrder.h"
#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(Graphic)

Rect Graphic::Area() const {
  RectTransform* rect = object().Get<RectTransform>();
  return rect ? rect->Area() : Rect();
}

void Graphic::Show(DrawOrder& order, const Surroundings& around) const {
  order.Add(*this, around, SortingLayer::Default, 0);
}

// By the rectangle as it stands, not as a control shows it: else one that gives way would slip from under the pointer.
bool Graphic::Touches(Vec2 world, const Surroundings& around) const {
  return raycastTarget && around.touchable && around.clip.Contains(world) &&
         Area().Contains(object().Flat().Inverse()(world));
}

Color Graphic::Ink(const Surroundings& around) const {
  return {color.r * m_tint.r, color.g * m_tint.g, color.b * m_tint.b, color.a * m_tint.a * m_opacity * around.opacity};
}
