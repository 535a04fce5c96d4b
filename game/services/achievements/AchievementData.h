#pragma once
#include <string>

#include "engine/core/Settings.h"

// All that there are. The player's account knows them by these words, and the texts have a name and a description for
// each: Achievements/TIDY_ITEMS_100, and with _text behind it.
ENUM(Achievement, BRNDL_CHAPTER1_COMPLETE, BRNDL_CHAPTER2_COMPLETE, BRNDL_CHAPTER3_COMPLETE, BRNDL_CHAPTER4_COMPLETE,
     BRNDL_CHAPTER5_COMPLETE, BRNDL_CAMPAIGN_COMPLETE, BRNDL_CHAPTER1_100, BRNDL_CHAPTER2_100, BRNDL_CHAPTER3_100,
     BRNDL_CHAPTER4_100, BRNDL_CHAPTER5_100, BRNDL_CAMPAIGN_100, MULTIPLE_SOLUTIONS_FOUND, TIDY_ITEMS_100,
     DT_FIRST_DAILY_RUVA, DT_THREE_DAILY_RUVA, HINTS_LET_IT_BE, HINTS_USE_HINT, HINTS_HUNTER, TIDY_ITEMS_250,
     TIDY_ITEMS_500, TIDY_ITEMS_1000, BRNDL_CAMPAIGN_NO_HINT, HINTS_ONE_CLEAN_PAGE, BRNDL_CAMPAIGN_SKIP_ALL,
     BRNDL_CAMPAIGN_NO_SKIP, DT_SEVEN_DAILY_RUVA, DT_14_PLAYED, DT_30_PLAYED, DT_50_PLAYED, DT_75_PLAYED,
     DT_7_CONSECUTIVE, DT_14_CONSECUTIVE, DT_30_CONSECUTIVE, DT_ALL_BADGES, UNIQUE_FUN_FOR_HUMANS, UNIQUE_BAD_KITTY,
     UNIQUE_KEEP_AWAY, UNIQUE_EXACTING_EGGS, UNIQUE_DRAW_RAINBOW, UNIQUE_PERFECT_PET_CAT, UNIQUE_TUPPERWARE_RAINBOW,
     UNIQUE_STABLE_STACKER, UNIQUE_CREDITS_CHAOS, UNIQUE_TRIPLE_SOLVE, UNIQUE_PATH_OF_DESTRUCTION, UNIQUE_SWEEP,
     DLC1_COMPLETE, DLC1_COMPLETE_100, DLC1_UNIQUE_PEN_CAPS, DLC1_UNIQUE_CAN_DO_ALTITUDE, DLC1_UNIQUE_BALANCED_MEAL,
     DLC1_UNIQUE_NO_RUSH, DLC1_UNIQUE_PLAYING_WITH_POWER, DLC1_UNIQUE_SHOW_OFF, DLC2_COMPLETE, DLC2_COMPLETE_BONUS,
     DLC2_COMPLETE_100, DLC2_UNIQUE_STICKY, DLC2_UNIQUE_WATER, DLC2_UNIQUE_LOOKING_AT, DLC2_UNIQUE_KEEPING_COUNT,
     DLC2_UNIQUE_BOSS_GEMS, DLC2_UNIQUE_TOP_HEAVY, DLC2_UNIQUE_WRONG_END)

// What some of them count. The streak is the longest one, all others add up.
ENUM(TrackingValue, NO_TRACKING, HINT_TRACKING, DAILY_RUVA_COMPLETE_TRACKING, DAILY_RUVA_STREAK_TRACKING,
     ITEMS_TIDIED_TRACKING, CAMPAIGN_SKIPPED_TRACKING)

struct AchievementData {
  Achievement m_eAchievementID = Achievement::BRNDL_CHAPTER1_COMPLETE;
  TrackingValue m_mobileStatTrackingID = TrackingValue::NO_TRACKING;
  int mobileAchievementTarget = 0;  // the count that earns it; of skipped levels it is all that the campaign has
  RECORD(m_eAchievementID, m_mobileStatTrackingID, mobileAchievementTarget)

  std::string androidAchievementID;        // its word, by which the account knows it
  int mobileAchievementProgressLocal = 0;  // the count so far
  int mobileAchievementProgress = 0;       // percent, as last told to the account
  bool m_isTracked = false;                // the account has said how far it is, so it can be counted on
  bool m_bAchieved = false;                // the account has it complete
};
