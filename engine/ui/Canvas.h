#pragma once
#include "engine/render/Renderer.h"

class RectTransform;

ENUM(CanvasMode, Screen, World, Nested)

// The root of a menu, which fills the screen: 1920 × 1080 pixels on a 16:9 screen, more at the sides or above and below
// on others. Or a small interface that stands in the world, with the size, place and scale that its object has.
// Everything in it is drawn as one thing, in the order of the tree. A nested one is an element of another canvas which
// has a sorting order of its own there, and which no mask cuts.
class Canvas : public SortingGroup {
 public:
  static constexpr float kPixelsPerUnit = 108;

  CanvasMode mode = CanvasMode::Screen;

  SETTINGS(SortingGroup, mode)

  Canvas() { sortingLayer = SortingLayer::Interface; }

  void Surround(DrawOrder& order, Surroundings& around) const override;

  static void LayOutAll();  // every frame, when everything has moved and before it is drawn

 protected:
  void Created() override { FitScreen(); }
  void Enabled() override;
  void Disabled() override;

 private:
  void FitScreen();
};

// Fades, locks or hides from the pointer everything from here down. All groups above an element count.
class CanvasGroup : public DrawPart {
 public:
  float alpha = 1;
  bool interactable = true;
  bool blocksRaycasts = true;  // off: the pointer reaches what lies behind

  SETTINGS(DrawPart, alpha, interactable, blocksRaycasts)

  void Surround(DrawOrder& order, Surroundings& around) const override;
};

// Hides what sticks out of its rectangle, for the eye and for the pointer.
class RectMask : public DrawPart {
 public:
  void Surround(DrawOrder& order, Surroundings& around) const override;
};
