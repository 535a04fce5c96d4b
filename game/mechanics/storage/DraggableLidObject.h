#pragma once
#include "game/mechanics/storage/IContainerLid.h"
#include "game/objects/DragObject.h"

// A lid that the player lifts off and lays on again. It is closed while it lies placed, for which it needs a
// Draggables. Let go anywhere else, it slides back to where it lay at first, so that it hides nothing.
class DraggableLidObject : public DragObject, public IContainerLid {
  bool isOpen = false;

 public:
  SETTINGS(DragObject, isOpen)
  OPERATIONS(DragObject, SlideOff)

  bool IsOpen() const override { return isOpen; }
  void Close(Callback<> onClosed = {}) override;  // flies to its first target, if it lies on none; tells nobody
  const LevelObject* AnnouncedBy() const override { return this; }
  void SetOpenState(bool open);
  void SlideOff();  // back to where it lay at first, if it is closed

 protected:
  void OnPickup() override { SetOpenState(true); }
  void OnPlaced() override { SetOpenState(!Placed()); }
  bool OnDrop() override;
};
