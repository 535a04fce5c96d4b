#pragma once
#include <optional>

#include "engine/core/Component.h"
#include "game/services/achievements/AchievementData.h"

class LevelInterface;
struct GameEventData;

// Look how far the player has come, whenever there is news.

// The way to the credits.
class CampaignFinishAchievementChecker : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Enabled() override;

 private:
  void CampaignFinished(GameEventData&);
};

// A chapter of the campaign, also one that was finished before its player signed in.
class ChapterFinishTracker : public Component {
 public:
  Ref<LevelInterface> CheckedChapter;                                           // its card
  Achievement MinimumAchievementData = Achievement::BRNDL_CHAPTER1_COMPLETE;    // each level is solved
  Achievement FullCompletionArchivementData = Achievement::BRNDL_CHAPTER1_100;  // in all ways
  SETTINGS(Component, CheckedChapter, MinimumAchievementData, FullCompletionArchivementData)

 protected:
  void Enabled() override;
  void Started() override { CheckCompletion(); }

 private:
  void LevelLeft(GameEventData& data);
  void CheckCompletion();
};

// What the end of any level can bring: one more solution, or none.
class LevelEndAchievementChecker : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Enabled() override;

 private:
  void LevelComplete(GameEventData& data);
};

// The cat's notebook.
class HintAchievementChecker : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Enabled() override;

 private:
  void HintTaken(GameEventData&);
  void SurfaceCleaned(GameEventData& data);
};

class DLCCompletionAchievementChecker : public Component {
 public:
  struct DLCAchievementSet {
    std::string DLCKey;
    std::optional<Achievement> DLCComplete, DLCComplete100;  // all its levels are unlocked; all solutions are found
    RECORD(DLCKey, DLCComplete, DLCComplete100)
  };
  std::vector<DLCAchievementSet> DLCCompletionAchievements;
  SETTINGS(Component, DLCCompletionAchievements)

 protected:
  void Enabled() override;

 private:
  void DLCFinished(GameEventData& data);
};

// The way to an expansion's credits, whatever follows them.
class DLC2AllExceptBonusLevelsAchievementChecker : public Component {
 public:
  Achievement DLC2NonBonusLevelsFinishedData = Achievement::DLC2_COMPLETE;
  std::string DLCKey;
  SETTINGS(Component, DLC2NonBonusLevelsFinishedData, DLCKey)

 protected:
  void Enabled() override;

 private:
  void LevelBegins(GameEventData&);
};
