#pragma once
#include <vector>

#include "engine/core/Settings.h"
#include "engine/maths/Random.h"
#include "engine/maths/Vector.h"
#include "engine/render/Sprite.h"
#include "game/audio/SoundMaterial.h"

class SortingItem_DragObject;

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
    void Flip(Random& random, const SortingItem_DragObject& design);
  };
  struct Lodger {  // somebody in the lining of a coat
    Asset<Sprite> calm, cross, pleased, paw;
    Color arm;
    Asset<Sprite> asleep;  // with the cat; empty: it is the cat
    Asset<Sprite> wish;    // what they would rather have than what has slipped through
    SoundMaterial material;
    RECORD(calm, cross, pleased, paw, arm, asleep, wish, material)
  };
  struct Coat {  // of a day, in which they lie. Only for the eyes
    Color floor, cloth, nets;
    Asset<Sprite> lining;
    Lodger lodger;
    RECORD(floor, cloth, nets, lining, lodger)
  };
  std::vector<Item> items;
  Coat coat;
  RECORD(items, coat)
};
