#pragma once
#include "game/layouts/LevelRandomizer.h"
#include "game/levels/crumb_street/BreadTag.h"

// The houses of a street, and what lies about it.
struct Neighbourhood {
  struct Hand {  // it holds something out to the house beside, and opens a window there
    Template prefab;
    Vec2 offset;  // from the middle of that side
    BreadTag::FeatureSideType side = BreadTag::FeatureSideType::Right;
    RECORD(prefab, offset, side)

    // ---- In place of what the templates have
    Asset<Sprite> skin, good, taker;  // whose hand, with what, and who waits for that at the window
  };
  struct House {
    std::string name;
    Asset<Sprite> picture;
    BreadTagsRandomizerData::BreadTagSizeType size{};
    std::vector<Hand> hands;
    Template furnishing;  // may be empty
    int startsAt = 0;     // place in the row
    RECORD(name, picture, size, hands, furnishing, startsAt)

    LevelRandomizer::Scattered lies;  // in place of that, where houses lie about
    Color color;                      // of its wall
    Asset<Sprite> carved;             // on that, in milk
  };
  struct Crumb {
    Asset<Sprite> picture;
    Vec2 at;
    float degrees = 0;
  };

  std::vector<House> houses;  // in their right order, from the left
  RECORD(houses)

  std::vector<Crumb> crumbs;
  Color clothColor;
  Asset<Sprite> cloth, bread, dweller;  // the last one lives behind the last door
};
