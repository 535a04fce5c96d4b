#pragma once
#include "engine/core/Component.h"

class StickerBook;

// From what a month is made that a seed lays out.
class CalendarRandomizerData : public Component {
 public:
  std::vector<int> legalPatternLengths;   // days after which a habit may come back
  bool allowMultForSetGaps = true;        // or any multiple of them...
  int largestLegalPeriod = 14;            // ...up to this
  int minimumStickersOnCalendar = 2;      // a habit shows that many from the first, or one more
  int requiredSetCount = 8;               // habits, at least; a month never has more than 8
  int minimumPlaceableStickersCount = 8;  // the player has more than that to place
  int minimumSetStickersCount = 7;        // more than that are there already
  std::vector<Color> BackgroundColorExclusions;
  Vec2 middleOfDay;                              // around which stickers lie that are there already
  float spreadOnDay = 1;                         // less than 1 keeps them closer to it
  std::vector<Ref<SceneObject>> inTheWay;        // of the level's own month
  Template StickerbookPrefab;                    // with a StickerBook and a collider
  std::vector<Ref<StickerBook>> LeftSideBooks;   // designs: one of them gives the stickers on the left
  std::vector<Ref<StickerBook>> RightSideBooks;  // likewise
  SETTINGS(Component, legalPatternLengths, allowMultForSetGaps, largestLegalPeriod, minimumStickersOnCalendar,
           requiredSetCount, minimumPlaceableStickersCount, minimumSetStickersCount, BackgroundColorExclusions,
           middleOfDay, spreadOnDay, inTheWay, StickerbookPrefab, LeftSideBooks, RightSideBooks)
};
