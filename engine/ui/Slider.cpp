#include "engine/ui/Slider.h"

#include <algorithm>

#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(Slider)

void Slider::Enabled() {
  Selectable::Enabled();
  ShowValue();
}

void Slider::Update() {
  Selectable::Update();
  if (handle) handle->object().SetLocalScale({Swelling(), Swelling(), 1});
}

void Slider::SetValue(float value) {
  float before = m_value;
  SetValueWithoutNotice(value);
  if (m_value != before) changed(m_value);
}

void Slider::SetValueWithoutNotice(float value) {
  m_value = std::clamp(value, 0.0f, 1.0f);
  ShowValue();
}

void Slider::ShowValue() {
  auto reach = [this](RectTransform* rect, bool isPoint) {
    if (!rect) return;
    Anchors anchors = rect->GetAnchors();
    anchors.max.x = m_value;
    if (isPoint) anchors.min.x = m_value;
    rect->SetAnchors(anchors);
  };
  reach(fill, false);
  reach(handle, true);
}

void Slider::PointerPressed(Vec2 at) {
  Selectable::PointerPressed(at);
  Dragged(at);
}

void Slider::Dragged(Vec2 to) {
  Rect area = object().Get<RectTransform>()->Area();
  if (IsInteractable()) SetValue((object().Flat().Inverse()(to).x - area.min.x) / area.Size().x);
}
