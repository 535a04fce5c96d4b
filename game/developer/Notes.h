#pragma once
#include "engine/core/Component.h"
#include "engine/core/Ease.h"
#include "engine/maths/Curve.h"

// What those who make the levels may leave in them, for each other. The player never sees any of it.

// A note on an object.
class Note : public Component {
 public:
  std::string Message;
  SETTINGS(Component, Message)
};

// A movement that is still being tried out.
class TweenVisualizer : public Component {
 public:
  float from = 0, to = 1;
  float delay = 0, tweenTime = 0;  // seconds
  float overshoot = 0;
  int repeatCount = 0;
  Curve animCurve;
  Ease tweenType = Ease::Linear;
  SETTINGS(Component, from, to, delay, tweenTime, overshoot, repeatCount, animCurve, tweenType)
};

// Marks a box collider that tools should outline.
class DrawBox : public Component {
 public:
  Color boxColor = Color::Hex(0xFFEB04);
  bool hideDisabled = false;  // only while the collider is enabled
  SETTINGS(Component, boxColor, hideDisabled)
};
