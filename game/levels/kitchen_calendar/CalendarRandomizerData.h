#pragma once
#include "engine/core/Component.h"

class Sprite;
class SpriteRenderer;
class StickerBook;

// From what a month is made that a seed lays out.
class CalendarRandomizerData : public Component {
 public:
  struct Page {  // what hangs there, and where; which one a day has is no part of its puzzle
    Asset<Sprite> wall, sheet, dates;
    int firstDay = 0;    // in which column the month begins
    Asset<Sprite> next;  // the picture below the sheet
    Vec2 passenger;      // who travels through all of these pictures, from the middle
    float leaning = 0;   // degrees
    RECORD(wall, sheet, dates, firstDay, next, passenger, leaning)
  };
  std::vector<Page> pages;
  Ref<SpriteRenderer> wall, sheet, dates, next;
  Ref<SceneObject> passenger;
  Ref<SceneObject> fullMonth;  // with what the hand does to it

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
  SETTINGS(Component, pages, wall, sheet, dates, next, passenger, fullMonth, legalPatternLengths, allowMultForSetGaps,
           largestLegalPeriod, minimumStickersOnCalendar, requiredSetCount, minimumPlaceableStickersCount,
           minimumSetStickersCount, BackgroundColorExclusions, middleOfDay, spreadOnDay, inTheWay, StickerbookPrefab,
           LeftSideBooks, RightSideBooks)
};
