#pragma once
#include "engine/core/Component.h"

class Animator;
class CleanableSurfaceUI;
class Image;

// A page of the notepad: a drawing under a scribble.
class HintPage : public Component {
 public:
  Ref<CleanableSurfaceUI> CleanableSurface;  // the scribble
  Ref<Image> HintImage;
  Ref<Animator> PageFlipMask;  // uncovers it, or covers it up, while pages turn
  SETTINGS(Component, CleanableSurface, HintImage, PageFlipMask)
};
