#pragma once
#include "engine/core/Tweens.h"
#include "game/objects/LevelObject.h"

class PluckObject;
class StickToSurfaces;

// A label or stamp that is peeled off one thing and stuck onto another. The hand takes the PluckObject on its object,
// which has to come before it; this says whether it belongs where it sticks, which its Stickables judges.
class StickerObject : public LevelObject {
 public:
  static constexpr int startOrder = 2;  // after what it consists of

  INNER_ENUM(SnappableAreas, AllSurfaces, ValidSurfaces, PlacementSurfaces)

  std::vector<Ref<Collider>> stickableAreas;  // on which it holds
  std::vector<Ref<Collider>> validAreas;      // on which it belongs; without any it should be off all others
  bool snapToSurface = false;                 // it slides to the surface's own position, and turns like it
  float snapSpeed = 0.25f;                    // seconds of that
  SnappableAreas snappableAreas = SnappableAreas::AllSurfaces;  // ValidSurfaces, or only where it is placed
  bool doPlacedSound = false;
  SETTINGS(LevelObject, stickableAreas, validAreas, snapToSurface, snapSpeed, snappableAreas, doPlacedSound)

  // ---- State, readable by all
  Ref<PluckObject> pluckObj;  // on its own object, as is the next
  Ref<StickToSurfaces> stickToSurfaces;
  std::vector<Ref<Collider>> insideValidAreas;  // where it has stuck since it was last peeled off

  bool IsSticking() const;
  bool IsSnapping() const { return TheTweens.IsRunning(snapTween); }
  bool PreventSelection() const override;
  Collider* InsideStickableArea() const;  // to which it sticks, or else over which it lies; null for none

  void Snap();  // unless snappableAreas leaves out where it sticks
  void CancelSnap();

 protected:
  void Created() override;
  void Started() override;
  void Enabled() override;

 private:
  void PeelSticker(PluckObject& peeled);
  void StickSticker(PluckObject& stuck, GameEventData& data);
  void PluckObjectDropped(PluckObject&);
  void StickerPlaced();

  TweenId snapTween = 0, snapRotateTween = 0;
};
