#pragma once
#include "engine/render/Sprite.h"
#include "game/layouts/LevelRandomizer.h"
#include "game/levels/pencils/PencilsRandomizerData.h"

// A class of pencils.
struct PencilRow {
  using Order = std::vector<int>;  // of pencils, from the left

  struct Look {
    PencilsRandomizerData::PencilTop top;
    Asset<Sprite> eraser, hardness;  // without a mark when left empty
    float length = 0;
    Color body, lead;
    int face = 0;
  };

  Ref<PencilsRandomizerData> data;  // without it, they stay as they are
  std::vector<Look> pencils;
  RandomizedPencilSuccessType firstSolution{}, secondSolution{};
  Order firstOrder, secondOrder;                 // either is accepted from both ends
  std::vector<LevelRandomizer::Scattered> lies;  // where each one does at first, from the middle of the floor
  int sky = 0;                                   // behind them
  int spoiled = 0;                               // what gets into the first photo

  // Of each one's place by size, from the left: the tallest stands in the middle, and it falls evenly to both sides.
  static bool IsPyramid(const Order& places) {
    const std::size_t count = places.size();
    for (std::size_t i = 0; i < count / 2; ++i)
      for (const int place : {places[i], places[count - 1 - i]})
        if (place / 2 != static_cast<int>(i)) return false;
    return count > 0;
  }
  bool IsSolution(RandomizedPencilSuccessType type) const { return type == firstSolution || type == secondSolution; }
};
