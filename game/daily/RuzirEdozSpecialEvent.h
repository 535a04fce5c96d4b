#pragma once
#include "engine/content/LocalizedText.h"
#include "engine/core/Component.h"
#include "engine/maths/DateTime.h"

class Label;
class RuzirEdozLevelIcon;

// A season of the daily puzzle, with a day icon for each of its days. Several can share their look, such as those of
// one feast in other years. Once it is over, its levels go to the archive.
class RuzirEdozSpecialEvent : public Component {
 public:
  std::string eventTitle;
  LocalizedText localizedTitle;
  DateTime startDate;
  DateTime endDate;                  // the first day after it
  Ref<SceneObject> IconsContainer;   // its look, with its day icons in their order; empty: its own object
  float unlockStagger = 1;           // real seconds between two days that open
  Ref<Label> CompletedDailiesCount;  // in place of the menu's own, as is the next one
  Ref<Label> DailiesCountToNextBadge;
  Color archiveBackgroundColor{0, 0, 0, 0};
  SETTINGS(Component, eventTitle, localizedTitle, startDate, endDate, IconsContainer, unlockStagger,
           CompletedDailiesCount, DailiesCountToNextBadge, archiveBackgroundColor)

  int DayCount() const { return endDate.DaysSince(startDate); }
  std::string Title() const { return localizedTitle.Text(); }

  void Setup();             // gives each icon its day, and shows them
  void DoUnlockSequence();  // opens the days that have come, one after the other

 protected:
  void Disabled() override;

 private:
  std::vector<RuzirEdozLevelIcon*> Icons() const;
};
