#pragma once
#include <vector>

#include "engine/content/AssetFiles.h"
#include "engine/core/Asset.h"
#include "engine/core/Settings.h"
#include "engine/maths/Vector.h"
#include "game/audio/SoundMaterial.h"

class Sprite;

// What is to be sorted, by kind or by colour, and how it lies about.
struct SortingItems {
  struct Item {
    int ItemIndex = 0, ColorIndex = 0;
    Asset<Sprite> sprite;
    SoundMaterial material;
    Vec2 at;
    float degrees = 0;
    RECORD(ItemIndex, ColorIndex, sprite, material, at, degrees)
  };
  std::vector<Item> items;
  RECORD(items)
};
