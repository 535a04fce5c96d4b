#include "engine/ui/Scrollbar.h"

#include <algorithm>

#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(Scrollbar)

void Scrollbar::Enabled() {
  Selectable::Enabled();
  ShowValue();
}

void Scrollbar::SetValue(float value) {
  float before = m_value;
  SetValueWithoutNotice(value);
  if (m_value != before) changed(m_value);
}

void Scrollbar::SetValueWithoutNotice(float value) {
  m_value = std::clamp(value, 0.0f, 1.0f);
  ShowValue();
}

void Scrollbar::SetSize(float size) {
  m_size = std::clamp(size, 0.0f, 1.0f);
  ShowValue();
}

void Scrollbar::ShowValue() {
  if (!handle) return;
  Anchors anchors = handle->GetAnchors();
  float start = m_value * (1 - m_size), end = start + m_size;
  if (direction == StackDirection::Down) anchors.min.y = 1 - end, anchors.max.y = 1 - start;
  else anchors.min.x = start, anchors.max.x = end;
  handle->SetAnchors(anchors);
}

float Scrollbar::Along(Vec2 world) const {
  Rect area = object().Get<RectTransform>()->Area();
  Vec2 part = (object().Flat().Inverse()(world) - area.min) / area.Size();
  return direction == StackDirection::Down ? 1 - part.y : part.x;
}

void Scrollbar::PointerPressed(Vec2 at) {
  Selectable::PointerPressed(at);
  float start = m_value * (1 - m_size), place = Along(at);
  bool isOnHandle = place >= start && place <= start + m_size;
  m_grabbedAt = isOnHandle ? place - start : m_size / 2;
  if (!isOnHandle) Dragged(at);
}

void Scrollbar::Dragged(Vec2 to) {
  if (IsInteractable() && m_size < 1) SetValue((Along(to) - m_grabbedAt) / (1 - m_size));
}
