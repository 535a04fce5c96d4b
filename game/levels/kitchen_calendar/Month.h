#pragma once
#include "engine/core/SceneObject.h"
#include "game/levels/kitchen_calendar/CalendarRandomizerData.h"
#include "game/mechanics/peeling/StickerObject.h"

// One habit: on which days of the month it is due. Days count from 0.
struct RandomStickerSetInfo {
  int startDateIndex = 0;
  int spacing = 0;                // days from one time to the next
  std::vector<int> placedDays;    // shown, so that the player sees the rhythm
  std::vector<int> requiredDays;  // for the player to fill
  RECORD(startDateIndex, spacing, placedDays, requiredDays)

  int GetStickerCount() const { return static_cast<int>(placedDays.size() + requiredDays.size()); }

  // ---- What the calendar draws for it
  struct Given {   // on one of the placedDays
    int copy = 0;  // which of the stickers that its book still has
    Vec2 at;       // from the middle of the day
    float degrees = 0;
    int sortingOrder = 0;
  };
  Ref<StickerObject> sticker;  // the design
  bool isLeft = false;         // in which book it is
  std::vector<Given> given;
  float StickerScale() const;  // wide ones are made smaller
};

// What hangs on the wall.
struct Month {
  Ref<CalendarRandomizerData> stickers;  // without it, the level stays as its file shows it
  std::vector<RandomStickerSetInfo> habits;
  Color bookColor, headerColor;
  RECORD(stickers, habits, bookColor, headerColor)
};
