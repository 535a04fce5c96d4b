#pragma once
#include "engine/core/Callback.h"
#include "game/objects/DragObjectBase.h"

class Sprite;

// One thing of a picture that is to be laid out mirrored: its partner belongs on the other side of the line through the
// world's origin. What is symmetrical in itself has none, and belongs on the line.
class PlaceableObject : public DragObjectBase {
 public:
  bool SnapOnDrop = false;        // about right, it moves to its exact place
  float SnapSpeed = 0.25f;        // seconds that it takes
  float SnapOvershoot = 1;        // a factor on the usual overshoot
  bool Symmetrical = false;       // in itself
  Ref<Collider> ConfinementArea;  // over which it is scattered at first; the whole view when left empty
  SETTINGS(DragObjectBase, SnapOnDrop, SnapSpeed, SnapOvershoot, Symmetrical, ConfinementArea)

  bool Snapped = false;    // it has been on its way to its exact place since it was last picked up
  bool IsCrossed = false;  // by another one: it can't stay there

  bool IsSnapped() const { return Snapped; }
  bool IsSnapping() const override { return TheTweens.IsRunning(m_snap); }
  bool IsSymmetrical() const { return Symmetrical; }
  bool DoSnapOnDrop() const { return SnapOnDrop; }
  PlaceableObject* Partner() const { return m_partner; }
  bool IsMirrorImage() const { return m_isMirrorImage; }  // of the two, the one that was made for the other
  bool IsSymmetricallyPositioned(float maxDist) const;

  void Init(Asset<Sprite> sprite, bool symmetrical);  // makes it another thing, with the shape of that picture
  using DragObjectBase::Init;
  void SetPartner(PlaceableObject& partner);  // which becomes its mirror image
  void SetConfinementArea(Collider* area) { ConfinementArea = area; }
  Bounds GetConfinementAreaBounds() const;

  void Snap(Vec2 snapPos, Callback<PlaceableObject&> onSnapped = {}, bool mute = false);
  void UnSnap() { Snapped = false; }

 protected:
  void OnPickup() override;

 private:
  void ResetCollider();
  void SyncColliders(PlaceableObject& partner) const;

  Ref<PlaceableObject> m_partner;
  bool m_isMirrorImage = false;
  TweenId m_snap = 0;
};
