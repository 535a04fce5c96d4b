#pragma once
#include "engine/content/LocalizedText.h"
#include "engine/core/Component.h"
#include "engine/maths/DateTime.h"

// A season of the daily puzzle. Once it is over, its levels go to the archive.
class RuzirEdozSpecialEvent : public Component {
 public:
  std::string eventTitle;
  LocalizedText localizedTitle;
  DateTime startDate;
  DateTime endDate;  // the first day after it
  Color archiveBackgroundColor{0, 0, 0, 0};
  SETTINGS(Component, eventTitle, localizedTitle, startDate, endDate, archiveBackgroundColor)

  int DayCount() const { return endDate.DaysSince(startDate); }
};
