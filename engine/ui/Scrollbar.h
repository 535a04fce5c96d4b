#pragma once
#include "engine/ui/Selectable.h"
#include "engine/ui/StackLayout.h"

class RectTransform;

// Shows which part of something long is in view, and moves it. A ScrollView sets its size.
class Scrollbar : public Selectable, public IPointerDrag {
 public:
  StackDirection direction = StackDirection::Down;
  Ref<RectTransform> handle;  // a child
  BoundEvent<float> changed;

  SETTINGS(Selectable, direction, handle, changed)
  OPERATIONS(Selectable, SetValue)

  float Value() const { return m_value; }  // 0 at the start, which is the left or upper end, to 1
  float Size() const { return m_size; }    // what part is in view
  void SetValue(float value);
  void SetValueWithoutNotice(float value);
  void SetSize(float size);

  void Surround(DrawOrder&, Surroundings& around) const override { FadeWhenLocked(around); }
  void PointerPressed(Vec2 at) override;
  void Dragged(Vec2 to) override;

 protected:
  void Enabled() override;

 private:
  float Along(Vec2 world) const;  // 0 to 1 from the start
  void ShowValue();

  float m_value = 0, m_size = 1;
  float m_grabbedAt = 0;  // from the handle's start
};
