#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Geometry.h"

class RectTransform;

ENUM(StackDirection, Down, Across)

// Puts its active children in a column or a row.
class StackLayout : public Component {
 public:
  StackDirection direction = StackDirection::Down;
  float spacing = 0;       // between two children, in canvas pixels
  Vec2 padding;            // left free at the sides, and above and below
  bool stretches = true;   // children take the full width of a column, the full height of a row
  Vec2 align{0.5f, 0.5f};  // where children lie in what room is left: 0 left or top, 1 right or bottom

  SETTINGS(Component, direction, spacing, padding, stretches, align)
};

// What a layout sees in place of the element's own size.
class LayoutElement : public Component {
 public:
  float preferredWidth = -1, preferredHeight = -1;  // canvas pixels; below 0: its own
  bool isIgnored = false;                           // it stays where it is

  SETTINGS(Component, preferredWidth, preferredHeight, isIgnored)
};

// Makes an element as large as what it holds: the children that its StackLayout arranges, its text or its
// picture.
class FitContent : public Component {
 public:
  bool width = false, height = true;

  SETTINGS(Component, width, height)
};

// Sizes and arranges an element and everything active below it. The canvas does so every frame; call it where the
// result is needed at once.
void LayOut(RectTransform& element);
