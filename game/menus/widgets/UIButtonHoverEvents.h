#pragma once
#include "engine/ui/PointerEvents.h"

// On a button, or anything else that is pressed: the hand points at it, unless it is locked.
class UIButtonHoverEvents : public Component, public IPointerHover {
 public:
  OPERATIONS(Component, OnButtonHover, OnButtonExit)

  void OnButtonHover();
  void OnButtonExit();

  void PointerEntered() override { OnButtonHover(); }
  void PointerLeft() override { OnButtonExit(); }

 protected:
  void Disabled() override;

 private:
  bool m_isPointedAt = false;
};
