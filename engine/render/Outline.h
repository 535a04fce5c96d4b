#pragma once
#include <vector>

#include "engine/maths/Geometry.h"

struct Pixels;

// A closed line without the corners that it can lose while it stays within `tolerance` of where it was.
std::vector<Vec2> Simplified(std::vector<Vec2> line, float tolerance);

// The closed lines between what is at least half opaque and what is not, in pixels from the lower left corner. Outer
// ones run against the clock, holes with it. A corner is left out where the line stays within `tolerance` of it, and
// specks smaller than a square of 5 × `tolerance` altogether.
std::vector<std::vector<Vec2>> FindOutlines(const Pixels& pixels, float tolerance);
