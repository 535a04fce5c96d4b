#pragma once
#include "engine/ui/PointerEvents.h"

// On a button, or anything else that is pressed: the hand points at it, and both that and its press are heard, unless
// it is locked.
class UIButtonHoverEvents : public Component, public IPointerHover, public IPointerPress {
 public:
  OPERATIONS(Component, OnButtonHover, OnButtonExit)

  void OnButtonHover();
  void OnButtonExit();

  void PointerEntered() override { OnButtonHover(); }
  void PointerLeft() override { OnButtonExit(); }
  void PointerPressed(Vec2 at) override;

 protected:
  void Disabled() override;

 private:
  bool IsLocked() const;

  bool m_isPointedAt = false;
};
