#include "game/levels/LevelRandomizer.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Random.h"

REGISTER_COMPONENT(LevelRandomizer)

void LevelRandomizer::RandomizeLevel(int randomSeed, int /*minPaletteColorCount*/) {
  RandomSeed = randomSeed;
  TheRandom = Random(randomSeed);
  LogInfo("Level Randomized: " + object().name + " with seed " + std::to_string(randomSeed));
}
