#include "engine/ui/Toggle.h"

#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(Toggle)

void Toggle::Enabled() {
  Selectable::Enabled();
  m_shown = m_isOn ? 1 : 0;
  ShowValue();
}

void Toggle::Update() {
  Selectable::Update();
  m_shown = Approach(m_shown, m_isOn ? 1 : 0, TheClock.realFrame);
  ShowValue();
}

void Toggle::SetOn(bool on) {
  if (on == m_isOn) return;
  m_isOn = on;
  changed(on);
}

void Toggle::PointerClicked() {
  if (IsInteractable()) SetOn(!m_isOn);
}

void Toggle::ShowValue() {
  if (onPicture) onPicture->SetOpacity(m_shown);
  if (!knob) return;
  Anchors anchors = knob->GetAnchors();
  anchors.min.x = anchors.max.x = Lerp(knobInset, 1 - knobInset, m_shown);
  knob->SetAnchors(anchors);
}
