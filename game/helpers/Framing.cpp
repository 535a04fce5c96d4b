/*
 * Works out which part of the world the main camera shows, and converts points and sizes between
 * world, screen and canvas. Questions about the play area go through View, which reads the camera
 * and the screen anew on each call. View takes its size from the canvas, so a change to
 * ResolutionAspectRatio moves the play area's edges too.
 */
#include "game/helpers/Framing.h"

#include "engine/render/Camera.h"
#include "game/helpers/Geometry.h"

namespace Helpers {

static Edges EdgesOf(const Rect& area) { return {area.max.y, area.max.x, area.min.y, area.min.x}; }

static Rect View(bool isZoomed) {  // without moving the camera
  Camera::Framing shown;
  if (const Camera* camera = Camera::Main())
    shown = isZoomed ? Camera::Framing{camera->At(), camera->halfHeight} : camera->Unzoomed();
  // halfHeight belongs to kFixedPixels.y on the canvas, not to the screen's full height. At 1920 x
  // 1200 the canvas is 1200 high, so the view is 1200 / 1080 times as high as 2 * halfHeight.
  return Rect::Around(shown.at, screenSize() * (2 * shown.halfHeight / Camera::kFixedPixels.y));
}

Bounds WorldScreenBounds(bool getZoomedBounds) { return Bounds::Of(View(getZoomedBounds)); }
Edges WorldScreenEdges(bool getZoomedEdges) { return EdgesOf(View(getZoomedEdges)); }
Vec2 worldHalfSize() { return View(false).max; }
Vec2 RandomPointOnScreen(Random& random) { return RandomPointInBounds(random, WorldScreenBounds()); }

std::array<Vec2, 4> GetWorldCorners() {
  Rect view = View(false);
  return {view.At({0, 1}), view.At({1, 1}), view.At({1, 0}), view.At({0, 0})};
}

std::array<std::array<Vec2, 2>, 4> GetWorldEdges() {
  std::array<Vec2, 4> c = GetWorldCorners();
  return {{{c[0], c[1]}, {c[1], c[2]}, {c[2], c[3]}, {c[3], c[0]}}};
}

bool PointIsOutOfBounds(Vec2 point, bool isScreenCoords, bool useZoomedBounds) {
  return PointIsTooCloseToEdge(point, 0, isScreenCoords, useZoomedBounds);
}

bool PointIsTooCloseToEdge(Vec2 point, float distFromScreen, bool isScreenCoords, bool useZoomedBounds) {
  if (isScreenCoords) point = ScreenToWorld(point);
  // Growing by a negative amount shrinks the view. A negative distance counts as 0, so that it
  // can't let in points outside the view.
  return !View(useZoomedBounds).Grown(-std::max(distFromScreen, 0.0f)).Contains(point);
}

// ---- The screen

Rect screenRect() { return {{0, 0}, Camera::screen}; }

bool PointIsWithinWindow(Vec2 point) {
  // Unlike in the checks against the view, a point on the border is outside here.
  return point.x > 0 && point.y > 0 && point.x < Camera::screen.x && point.y < Camera::screen.y;
}

Vec2 ScreenToWorld(Vec2 point) { return Camera::Main()->ScreenToWorld(point); }
Rect ScreenRect(const Rect& area) { return {ScreenToWorld(area.min), ScreenToWorld(area.max)}; }

Bounds WorldToScreenBounds(const Bounds& worldBounds) {
  const Camera& camera = *Camera::Main();
  return Bounds::Of({camera.WorldToScreen(worldBounds.Min().xy()), camera.WorldToScreen(worldBounds.Max().xy())});
}

// ---- The canvas

Vec2 screenSize() { return Camera::screen * (1 / ResolutionAspectRatio()); }
Edges CanvasScreenEdges() { return EdgesOf(Rect::Around({}, screenSize())); }

float ResolutionAspectRatio() {
  // The smaller ratio keeps the canvas at least 1920 x 1080: a screen of 2560 x 1080 gives
  // min(1.33, 1) = 1, and the canvas becomes 2560 wide.
  return std::min(Camera::screen.x / Camera::kFixedPixels.x, Camera::screen.y / Camera::kFixedPixels.y);
}

Vec2 GetScaledCanvasVector(Vec2 point) { return point * ResolutionAspectRatio(); }
float PixelsToUnits(float pixels) { return pixels * 2 * Camera::kFixedHalfHeight / Camera::kFixedPixels.y; }

}  // namespace Helpers
