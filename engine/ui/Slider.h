#pragma once
#include "engine/ui/HandleControl.h"

// A handle in a groove, which may be filled up to it.
class Slider : public HandleControl {
 public:
  Ref<RectTransform> fill;  // as the handle, a child that spans the slider's width; may be empty

  SETTINGS(HandleControl, fill)

  void PointerPressed(Vec2 at) override;
  void Dragged(Vec2 to) override;

 protected:
  void Update() override;
  void ShowValue() override;

 private:
  float m_grabbedAt = 0;  // from the handle's middle
};
