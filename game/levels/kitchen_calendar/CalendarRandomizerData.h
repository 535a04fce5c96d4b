#pragma once
#include "engine/core/Component.h"

class StickerBook;

// From what a month is made that a seed lays out.
class CalendarRandomizerData : public Component {
 public:
  Template StickerbookPrefab;                    // with a StickerBook and a collider
  std::vector<Ref<StickerBook>> LeftSideBooks;   // designs: one of them gives the stickers on the left
  std::vector<Ref<StickerBook>> RightSideBooks;  // likewise
  SETTINGS(Component, StickerbookPrefab, LeftSideBooks, RightSideBooks)
};

// One habit: on which days of the month it is due. Days count from 0.
struct RandomStickerSetInfo {
  int startDateIndex = 0;
  int spacing = 0;                // days from one time to the next
  std::vector<int> placedDays;    // shown, so that the player sees the rhythm
  std::vector<int> requiredDays;  // for the player to fill

  int GetStickerCount() const { return static_cast<int>(placedDays.size() + requiredDays.size()); }
};
