#pragma once
#include "engine/maths/Vector.h"

// Perlin's noise: rises and falls without a jump or a pattern, between 0 and 1, and is 0.5 wherever both are whole.
float Noise(Vec2 at);
