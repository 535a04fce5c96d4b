/*
 * Keeps a value within 0 to 1 and has ShowValue bring it to the screen at each setting; only
 * SetValue tells of a change.
 */
#include "engine/ui/HandleControl.h"

#include "engine/maths/Numbers.h"
#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(HandleControl)

void HandleControl::Enabled() {
  Selectable::Enabled();
  ShowValue();
}

void HandleControl::SetValue(float value) {
  float before = m_value;
  SetValueWithoutNotice(value);
  if (m_value != before) changed(m_value);
}

void HandleControl::SetValueWithoutNotice(float value) {
  m_value = Clamp01(value);
  ShowValue();
}

// In an area from -100 to 100, 50 gives 0.75; places outside go below 0 or above 1.
Vec2 HandleControl::PlaceOf(Vec2 world) const {
  Rect area = object().Need<RectTransform>().Area();
  return (object().Flat().Inverse()(world) - area.min) / area.Size();
}
