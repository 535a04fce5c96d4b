#include "engine/ui/Scrollbar.h"

#include "engine/maths/Numbers.h"
#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(Scrollbar)

void Scrollbar::SetSize(float size) {
  m_size = Clamp01(size);
  ShowValue();
}

void Scrollbar::ShowValue() {
  if (!handle) return;
  Anchors anchors = handle->GetAnchors();
  float start = Value() * (1 - m_size), end = start + m_size;
  if (direction == StackDirection::Down) anchors.min.y = 1 - end, anchors.max.y = 1 - start;
  else anchors.min.x = start, anchors.max.x = end;
  handle->SetAnchors(anchors);
}

float Scrollbar::Along(Vec2 world) const {
  Vec2 part = PlaceOf(world);
  return direction == StackDirection::Down ? 1 - part.y : part.x;
}

void Scrollbar::PointerPressed(Vec2 at) {
  HandleControl::PointerPressed(at);
  float start = Value() * (1 - m_size), place = Along(at);
  bool isOnHandle = place >= start && place <= start + m_size;
  m_grabbedAt = isOnHandle ? place - start : m_size / 2;
  if (!isOnHandle) Dragged(at);
}

void Scrollbar::Dragged(Vec2 to) {
  if (IsInteractable() && m_size < 1) SetValue((Along(to) - m_grabbedAt) / (1 - m_size));
}
