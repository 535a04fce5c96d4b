#pragma once
#include "engine/ui/Selectable.h"

class RectTransform;

// A value from 0 to 1 that the player sets by moving a handle along a groove.
class Slider : public Selectable, public IPointerDrag {
 public:
  Ref<RectTransform> fill, handle;  // children that span the slider's width; either may be empty
  BoundEvent<float> changed;

  SETTINGS(Selectable, m_value, fill, handle, changed)
  OPERATIONS(Selectable, SetValue)

  float Value() const { return m_value; }
  void SetValue(float value);
  void SetValueWithoutNotice(float value);

  void Surround(DrawOrder&, Surroundings& around) const override { FadeWhenLocked(around); }
  void PointerPressed(Vec2 at) override;
  void Dragged(Vec2 to) override;

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void ShowValue();

  float m_value = 0;
};
