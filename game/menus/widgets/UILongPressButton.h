#pragma once
#include "engine/ui/Button.h"

class Image;

// A button for what can't be taken back: it acts only once it has been held long enough.
class UILongPressButton : public Button {
 public:
  float pressDuration = 0;    // seconds; 0: it acts like any other
  Ref<Image> pressIndicator;  // fills meanwhile; may be empty

  SETTINGS(Button, pressDuration, pressIndicator)

  void PointerPressed(Vec2 at) override;
  void PointerReleased() override;
  void PointerLeft() override;
  void PointerClicked() override;

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void Hold(float seconds);

  bool m_isHeld = false;
  float m_heldFor = 0;  // real seconds
};
