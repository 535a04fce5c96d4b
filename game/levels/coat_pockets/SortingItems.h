#pragma once
#include <vector>

#include "engine/core/Settings.h"
#include "engine/maths/Vector.h"
#include "engine/render/Sprite.h"
#include "game/audio/SoundMaterial.h"

// What is to be sorted, and how it lies about.
struct SortingItems {
  struct Item {
    int ItemIndex = 0, ColorIndex = 0;
    Asset<Sprite> sprite;
    SoundMaterial material;
    Vec2 at;
    float degrees = 0;
    RECORD(ItemIndex, ColorIndex, sprite, material, at, degrees)

    bool flipX = false, flipY = false;  // drawn at each start, for what may lie either way round
  };
  std::vector<Item> items;
  RECORD(items)
};
