#pragma once
#include "engine/core/Component.h"

class DragObjectBase;

// A thing under which none of its kind gets lost. What lies loose where it comes to rest, once the hand has let it go,
// changes places with it.
class HidesNothing : public Component {
 public:
  bool isSeenFromSide = false;  // then nothing lies behind it either
  SETTINGS(Component, isSeenFromSide)

 protected:
  void Enabled() override;

 private:
  bool IsInTheWayOf(const DragObjectBase& other) const;
  void PickedUp(DragObjectBase&) { m_wasHeld = true; }
  void AtRest(DragObjectBase& thing);

  bool m_wasHeld = false;
};
