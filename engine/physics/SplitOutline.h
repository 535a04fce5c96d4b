#pragma once
#include "engine/physics/Hull.h"

// Cuts an area into convex pieces. It lies within its paths by the even-odd rule, so a path inside another is a hole,
// and they may run either way round. An outline without area gives nothing.
std::vector<Hull> SplitOutline(const std::vector<std::vector<Vec2>>& paths);
