#pragma once
#include "game/behaviours/looks/CleanableSurface.h"

class Image;

// One in a menu, such as the scribble over a hint. An Image shows its dirt, and a DragObjectUI wipes it.
class CleanableSurfaceUI : public CleanableSurface {
 public:
  Ref<Image> displayedSurface;
  SETTINGS(CleanableSurface, displayedSurface)

  bool IsWiperHeld() const override;
  Asset<Sprite>* Picture() const override;
  Color* Ink() const override;
  Vec2 PixelAt(Vec2 point) const override;
};
