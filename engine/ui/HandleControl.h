#pragma once
#include "engine/ui/Selectable.h"

class RectTransform;

// A value from 0 to 1 that the player sets by moving a handle along a line.
class HandleControl : public Selectable, public IPointerDrag {
 public:
  Ref<RectTransform> handle;  // a child; may be empty
  BoundEvent<float> changed;

  SETTINGS(Selectable, m_value, handle, changed)
  OPERATIONS(Selectable, SetValue)

  float Value() const { return m_value; }
  void SetValue(float value);
  void SetValueWithoutNotice(float value);

  // As a whole it never swells.
  void Surround(DrawOrder&, Surroundings& around) const override { FadeWhenLocked(around); }

  void SettingsAnimated() override { ShowValue(); }

 protected:
  void Enabled() override;
  virtual void ShowValue() = 0;
  Vec2 PlaceOf(Vec2 world) const;  // as a fraction of its rectangle

 private:
  float m_value = 0;
};
