#pragma once
#include <algorithm>
#include <optional>

#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"

// A part of the world on so many pixels: those of the window, or of a picture. They count from its lower left corner, y
// upwards.
struct Shot {
  Vec2 at;  // its middle in the world
  float pixelsPerUnit = 1;
  Vec2 pixels;

  Rect View() const { return Rect::Around(at, pixels * (1 / pixelsPerUnit)); }
  Vec2 ToWorld(Vec2 pixel) const { return at + (pixel - pixels * 0.5f) * (1 / pixelsPerUnit); }
  Vec2 ToPixel(Vec2 point) const { return (point - at) * pixelsPerUnit + pixels * 0.5f; }
};

// What the player sees of the world. A view of 17.8 × 10 units is always whole: a longer screen shows more at the
// sides, a squarer one more above and below. Nothing is ever too near or too far. Pixels count from the lower left
// corner of the screen, y upwards; viewport points are fractions of the screen, too.
class Camera : public Component {
 public:
  static constexpr Vec2 kFixedPixels{1920, 1080};  // of the fixed view on a screen of just that size
  static constexpr float kFixedHalfHeight = 5;

  float halfHeight = kFixedHalfHeight;  // units of the fixed view above its middle; smaller when the player zooms in
  Color background = Color::Hex(0xcddad6);
  LayerMask visibleLayers = LayerMask::All();  // collision layers; what is on others isn't drawn
  SETTINGS(Component, halfHeight, background, visibleLayers)

  static Camera* Main();                     // the first that runs; null when there is none
  static inline Vec2 screen = kFixedPixels;  // pixels; the window writes it, and so may tests that have none

  struct Framing {
    Vec2 at;
    float halfHeight = kFixedHalfHeight;
  };
  std::optional<Framing> unzoomed;  // what it shows unless the player looks closer; without any, what it shows now
  Framing Unzoomed() const { return unzoomed.value_or(Framing{At(), halfHeight}); }

  Vec2 At() const { return object().Position().xy(); }
  float PixelsPerUnit() const {
    return std::min(screen.x / kFixedPixels.x, screen.y / kFixedPixels.y) * kFixedPixels.y / (2 * halfHeight);
  }
  Shot OnScreen() const { return {At(), PixelsPerUnit(), screen}; }
  Rect View() const { return OnScreen().View(); }  // all that is on screen

  Vec2 ScreenToWorld(Vec2 pixel) const { return OnScreen().ToWorld(pixel); }
  Vec2 WorldToScreen(Vec2 point) const { return OnScreen().ToPixel(point); }
  static Vec2 ScreenToViewport(Vec2 pixel) { return pixel / screen; }

 protected:
  void Enabled() override;
  void Disabled() override;
};
