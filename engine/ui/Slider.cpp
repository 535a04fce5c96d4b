#include "engine/ui/Slider.h"

#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(Slider)

void Slider::Update() {
  HandleControl::Update();
  if (handle) handle->object().SetLocalScale({Swelling(), Swelling(), 1});
}

void Slider::ShowValue() {
  auto reach = [this](RectTransform* rect, bool isPoint) {
    if (!rect) return;
    Anchors anchors = rect->GetAnchors();
    anchors.max.x = Value();
    if (isPoint) anchors.min.x = Value();
    rect->SetAnchors(anchors);
  };
  reach(fill, false);
  reach(handle, true);
}

// Taken by its handle, it stays where it is until the hand moves.
void Slider::PointerPressed(Vec2 at) {
  HandleControl::PointerPressed(at);
  const bool isOnHandle = handle && handle->Area().Contains(handle->object().Flat().Inverse()(at));
  m_grabbedAt = isOnHandle ? PlaceOf(at).x - Value() : 0;
  Dragged(at);
}

void Slider::Dragged(Vec2 to) {
  if (IsInteractable()) SetValue(PlaceOf(to).x - m_grabbedAt);
}
