#pragma once
#include "game/objects/DragObjectBase.h"

// To be swept out of the picture, such as a crumb over the edge of the table. Carried close to the edge it flies out,
// is placed, and has gone for good.
class RemovableObject : public DragObjectBase {
 public:
  Ref<Collider> area;               // over whose edge it is to go, such as a tray; the view when left empty
  float removalThreshhold = 0.75f;  // units from that edge; it flies at least twice as far
  float removalSpeed = 0.25f;       // seconds of that
  bool doPlacedSound = true;
  SETTINGS(DragObjectBase, area, removalThreshhold, removalSpeed, doPlacedSound)

  void RemoveObject(Vec2 direction);

 protected:
  void Enabled() override;

 private:
  void CheckObjectRemoval();
  Rect Inside() const;
  Vec2 WayOut() const;
};
