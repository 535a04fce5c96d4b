#pragma once
#include "engine/core/Asset.h"
#include "engine/maths/Geometry.h"

class SceneObject;
class Sprite;

// What an object and all below it look like now, in that part of the world, as a picture. It shows what is active, and
// nothing in front or behind; it stays as it is when they change or go. Without a window it is empty, but as large.
// Taking one costs about as much as drawing a frame, so it is nothing for a mirror.
Asset<Sprite> Photograph(const SceneObject& tree, const Rect& area, float pixelsPerUnit = 144,
                         Color background = {0, 0, 0, 0});
