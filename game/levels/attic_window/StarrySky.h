#pragma once
#include "game/levels/attic_window/VectorImageData.h"

// What is to be seen in a night sky: one picture after the other, each with the loose stars that drift about it.
struct StarrySky {
  struct Round {
    VectorImageData image;
    std::vector<Vec2> placeableStars;  // where they begin
    RECORD(image, placeableStars)
  };
  std::vector<Round> rounds;
  RECORD(rounds)
};
