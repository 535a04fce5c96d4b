#pragma once
#include "engine/render/DrawOrder.h"

// The base of what is seen in the world. All its settings may be written at any time.
class Renderer : public Drawable {
 public:
  SortingLayer sortingLayer = SortingLayer::Default;
  int sortingOrder = 0;
  SETTINGS(Drawable, sortingLayer, sortingOrder)

  Bounds WorldBounds() const;  // right at any moment, also while inactive, and on templates

  virtual Rect AreaAt(const Affine& place) const = 0;  // in the world, when its object stands there

  void Show(DrawOrder& list, const Surroundings& around) const override;
};

// Draws its object and everything below as one thing: what sorts them says nothing outside.
class SortingGroup : public DrawPart {
 public:
  SortingLayer sortingLayer = SortingLayer::Default;
  int sortingOrder = 0;
  SETTINGS(DrawPart, sortingLayer, sortingOrder)

  void Surround(DrawOrder& list, Surroundings& around) const override;
};
