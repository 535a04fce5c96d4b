#pragma once
#include "engine/core/Routine.h"
#include "engine/core/Tweens.h"

class RuzirEdozMenu;

// The street of the daily menu: a window for each day of the streak, and the marker that stands at the next one.
class StreakTrack {
 public:
  explicit StreakTrack(RuzirEdozMenu& menu) : m_menu(menu) {}

  Routine Setup();                            // as the streak is; a broken one then runs back to its last checkpoint
  void UpdateStreakOnReturnFromCompletion();  // one day further
  void SetStreakNoteText(bool checkpointUnlocked);
  void CancelAtRiskShake();
  void UpdateLongestStreakCountText();
  void DoStreakCompletionStarBonus();  // once

 private:
  RuzirEdozMenu& m_menu;
  int m_currentStreakTrackMarkerIndex = 0;  // the window that the marker stands at
};
