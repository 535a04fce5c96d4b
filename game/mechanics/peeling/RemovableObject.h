#pragma once
#include "game/objects/DragObjectBase.h"

// To be swept out of the picture, such as a crumb over the edge of the table. Carried close to the edge it flies out,
// is placed, and has gone for good.
class RemovableObject : public DragObjectBase {
 public:
  float removalThreshhold = 0.75f;  // units from the edge of the view; it flies twice as far
  float removalSpeed = 0.25f;       // seconds of that
  bool doPlacedSound = true;
  SETTINGS(DragObjectBase, removalThreshhold, removalSpeed, doPlacedSound)

 protected:
  void Enabled() override;

 private:
  void CheckObjectRemoval();
  void RemoveObject();
  Vec2 WayOut() const;
};
