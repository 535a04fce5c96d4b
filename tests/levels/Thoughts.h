#pragma once
#include "tests/levels/LevelPlayer.h"

// Whether the level's thought is up.
inline bool SomebodyThinks(LevelPlayer& player) { return player.Thing("Bubble").LocalScale().y > 0.5f; }
