#pragma once
#include "engine/core/BoundEvent.h"

// What a component hears of the pointer when it implements these, on an interface element or beside a collider in the
// world. All running components of one object hear of it. Places are in the world.

class IPointerHover {  // goes to what lies under the pointer and to everything above that in the tree
 public:
  virtual ~IPointerHover() = default;
  virtual void PointerEntered() {}
  virtual void PointerLeft() {}
};

class IPointerPress {  // goes to the nearest one at or above what lies under the pointer
 public:
  virtual ~IPointerPress() = default;
  virtual void PointerPressed(Vec2 /*at*/) {}
  virtual void PointerReleased() {}  // wherever that happens, or at once when the press becomes another object's drag
  virtual void PointerClicked() {}   // after PointerReleased, when that happened on the same object
};

class IPointerDrag {  // the same, for a press that moves
 public:
  virtual ~IPointerDrag() = default;
  virtual void DragPrepared() {}  // pressed, and perhaps never moved
  virtual void DragBegan(Vec2 /*from*/) {}
  virtual void Dragged(Vec2 /*to*/) {}
  virtual void DragEnded() {}
};

class IPointerScroll {  // the same, for the wheel
 public:
  virtual ~IPointerScroll() = default;
  virtual void Scrolled(Vec2 notches) = 0;
};

// Lets content react to a pointer that passes over.
class HoverEvents : public Component, public IPointerHover {
 public:
  BoundEvent<> entered, left;

  SETTINGS(Component, entered, left)

  void PointerEntered() override { entered(); }
  void PointerLeft() override { left(); }
};
