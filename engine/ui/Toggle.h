#pragma once
#include "engine/ui/Selectable.h"

class RectTransform;

// A switch. Its knob slides to the other side while the picture for "on" fades in.
class Toggle : public Selectable {
 public:
  Ref<Graphic> onPicture;   // lies over the one for "off"; may be empty
  Ref<RectTransform> knob;  // may be empty
  float knobInset = 0.27f;  // how far from its end the knob rests, as a fraction of the width
  BoundEvent<bool> changed;

  SETTINGS(Selectable, m_isOn, onPicture, knob, knobInset, changed)
  OPERATIONS(Selectable, SetOn)

  bool IsOn() const { return m_isOn; }
  void SetOn(bool on);
  void SetOnWithoutNotice(bool on) { m_isOn = on; }

  void PointerClicked() override;

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void ShowValue();

  bool m_isOn = false;
  float m_shown = 0;  // 0 off to 1 on, on the way
};
