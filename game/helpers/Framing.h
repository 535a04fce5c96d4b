#pragma once
#include <array>

#include "engine/maths/Geometry.h"

class Random;

// The play area: what the main camera shows of the world while the player has neither zoomed nor panned. The zoomed one
// is what is on screen right now.
namespace Helpers {

struct Edges {
  float top, right, bottom, left;
};

Bounds WorldScreenBounds(bool getZoomedBounds = false);
Edges WorldScreenEdges(bool getZoomedEdges = false);
Vec2 worldHalfSize();  // the right and the top edge: half the view's size while its middle is the world's
inline Vec2 worldSize() { return worldHalfSize() * 2; }
std::array<Vec2, 4> GetWorldCorners();               // clockwise from the top left
std::array<std::array<Vec2, 2>, 4> GetWorldEdges();  // between them, from the top one
Vec2 RandomPointOnScreen(Random& random);            // two draws, x first

// Points on the edge are still inside. Screen points count in pixels from the lower left corner.
bool PointIsOutOfBounds(Vec2 point, bool isScreenCoords = false, bool useZoomedBounds = false);
bool PointIsTooCloseToEdge(Vec2 point, float distFromScreen, bool isScreenCoords = false, bool useZoomedBounds = false);

// ---- The screen, in its pixels; where it shows what needs a main camera
Rect screenRect();
bool PointIsWithinWindow(Vec2 point);
Vec2 ScreenToWorld(Vec2 point);
Rect ScreenRect(const Rect& area);  // of the world, under that part of the screen
Bounds WorldToScreenBounds(const Bounds& worldBounds);

// ---- The menus' canvas. It has 1920 x 1080 pixels on a 16:9 screen, and more at the sides or above and below on
// others.
Vec2 screenSize();
Edges CanvasScreenEdges();               // seen from its middle
float ResolutionAspectRatio();           // how many pixels of the screen one of the canvas takes
Vec2 GetScaledCanvasVector(Vec2 point);  // from canvas to screen pixels
float PixelsToUnits(float pixels);       // from canvas pixels to the world's units

}  // namespace Helpers
