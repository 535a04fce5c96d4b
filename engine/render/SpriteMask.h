#pragma once
#include "engine/render/DrawOrder.h"

class Sprite;

// Cuts to its own shape what asks for it by its maskInteraction, within the mask's sorting group. Groups in there are
// cut as a whole.
class SpriteMask : public DrawPart {
 public:
  Asset<Sprite> sprite;   // where it is at least half opaque
  bool hasRange = false;  // off: it cuts everything up to the interface, and the rest doesn't matter
  SortingLayer backLayer = SortingLayer::Default, frontLayer = SortingLayer::Default;
  int backOrder = 0, frontOrder = 0;  // both are cut
  SETTINGS(DrawPart, sprite, hasRange, backLayer, frontLayer, backOrder, frontOrder)

  bool Cuts(const SortKey& key) const;
  void Show(DrawOrder& list, const Surroundings& around) const override { list.Add(*this, around); }
};
