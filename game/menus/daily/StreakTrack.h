#pragma once
#include "engine/core/Routine.h"
#include "engine/core/Tweens.h"

class RuzirEdozMenu;
class ToggleableImage;

// The street of the daily menu: a window for each day of the streak, and the marker that stands at the next one. What
// content has left out is passed over.
class StreakTrack : public Object {
 public:
  explicit StreakTrack(RuzirEdozMenu& menu) : m_menu(menu) {}

  Routine Show();                             // as the streak is; a broken one runs back to its last checkpoint
  void ShowBefore();                          // as it was before the day that has just been solved
  void UpdateStreakOnReturnFromCompletion();  // one day further
  void ShowMarker();                          // once the letter has gone, and until the street stays bright for ever
  void SetStreakNoteText(bool checkpointUnlocked);
  void WriteLongestStreak();
  void CancelAtRiskShake();
  bool BonusIsDue() const;                // for a full streak, once
  Routine DoStreakCompletionStarBonus();  // goes on with the blanket, which sets the player free

 private:
  ToggleableImage* Slot(int index) const;  // null beyond the street's ends
  int SlotCount() const;
  bool IsShown() const;
  int CheckpointBefore(int days) const;  // the last one that so many days have reached; 0 without any
  void LightWindows(int days);
  void SetCheckpointsActive(int days, bool unlock);
  void PositionCurrentDayMarker();
  void UpdateCurrentStreakCountText(int days, bool updateLongest);
  void UpdateLongestStreakCountText();
  void DoAtRiskShake();
  void GreetToday();
  void Note(const std::string& text);
  Routine RunBack();
  TweenId MoveTrackMarkerToIndex(int slot);
  TweenId ThrowStar(int index, int total);

  RuzirEdozMenu& m_menu;
  int m_currentStreakTrackMarkerIndex = 0;  // the window that the marker stands at
  int m_longestStreakShown = 0;             // a solved day counts once its window lights up
};
