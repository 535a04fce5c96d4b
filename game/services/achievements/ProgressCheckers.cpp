/*
 * Turns events of the game into achievements. The components subscribe in Enabled, and when news
 * comes most handlers judge the progress afresh from the save and the levels, so they keep no
 * counts of their own. The chapter tracker also checks once as it starts, without waiting for an
 * event. Nothing here remembers what has been reported: an achievement is reported again whenever
 * its condition still holds.
 */
#include "game/services/achievements/ProgressCheckers.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/events/GameEventManager.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/LevelsCompletionInfo.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Lists.h"
#include "game/menus/hints/HintManager.h"
#include "game/services/achievements/MobileAchievementManager.h"

REGISTER_COMPONENT(CampaignFinishAchievementChecker)
REGISTER_COMPONENT(ChapterFinishTracker)
REGISTER_COMPONENT(LevelEndAchievementChecker)
REGISTER_COMPONENT(HintAchievementChecker)
REGISTER_COMPONENT(DLCCompletionAchievementChecker)
REGISTER_COMPONENT(DLC2AllExceptBonusLevelsAchievementChecker)

using LevelRecord = SaveData::LevelCompletionData;

static constexpr auto Achieved = MobileAchievementManager::SetAchievementMet;
// Asks the manager at every call, so nothing is looked up while statics are being set up.
static const LevelList& Campaign() { return GameManager::Instance()->levelManager->LevelInterfaces; }

// ---- The campaign

void CampaignFinishAchievementChecker::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_CampaignFinished>(this,
                                                                   &CampaignFinishAchievementChecker::CampaignFinished);
}

void CampaignFinishAchievementChecker::CampaignFinished(GameEventData&) {
  Achieved(Achievement::BRNDL_CAMPAIGN_COMPLETE);
  // This vector is a copy, so the erasing below leaves the save as it is.
  std::vector<LevelRecord> puzzles = SaveSystem::data->GetLevelCompletionData(Campaign(), false);
  // Levels without any solution to find are no puzzles, and their flags must not decide about the
  // two achievements below.
  std::erase_if(puzzles, [](const LevelRecord& level) { return level.numSolutions == 0; });
  if (std::ranges::none_of(puzzles, &LevelRecord::hintUsed)) Achieved(Achievement::BRNDL_CAMPAIGN_NO_HINT);
  if (std::ranges::none_of(puzzles, &LevelRecord::skipped)) Achieved(Achievement::BRNDL_CAMPAIGN_NO_SKIP);
}

void ChapterFinishTracker::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelRecorded, GameEvent_LevelExited>(
      this, &ChapterFinishTracker::LevelLeft);
}

void ChapterFinishTracker::LevelLeft(GameEventData& data) {
  const LevelInterface* level = data.LevelInterface;
  // A match by index only decides whether to look: the check itself reads the state of the whole
  // chapter, so one check too many does no harm.
  if (level && Helpers::Contains(CheckedChapter->ChapterDetails.levelIndicesInChapter, level->LevelIndex))
    CheckCompletion();
}

void ChapterFinishTracker::CheckCompletion() {
  const LevelsCompletionInfo chapter = CheckedChapter->ChapterDetails.CompletionInfo();
  // The count comes first because a chapter without levels must not pass as finished.
  if (chapter.LevelsCount() == 0 || !chapter.IsFullyUnlocked() || !chapter.AllLevelsSolved()) return;
  Achieved(MinimumAchievementData);
  // Reached only when all levels are solved, so the full achievement never comes without the
  // smaller one.
  if (chapter.AllSolutionsFound()) Achieved(FullCompletionArchivementData);
}

void LevelEndAchievementChecker::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelRecorded>(this, &LevelEndAchievementChecker::LevelComplete);
}

void LevelEndAchievementChecker::LevelComplete(GameEventData& data) {
  const LevelInterface& level = *data.LevelInterface;
  // Such a level ends the handler here, so it doesn't even lead to the check of the whole campaign
  // below.
  if (level.IsRuzirEdoz()) return;
  const LevelRecord* record = level.GetLevelCompletionData();
  // A level without a record counts as one with no solution found.
  const std::size_t found = record ? record->solutions.size() : 0;
  if (found > 1) Achieved(Achievement::MULTIPLE_SOLUTIONS_FOUND);
  if (level.Skipped()) Achieved(Achievement::HINTS_LET_IT_BE);
  // Exactly three: with 2 solutions only the line for multiple ones reports, with 3 both do, with
  // 4 again only that one.
  if (found == 3) Achieved(Achievement::UNIQUE_TRIPLE_SOLVE);
  // Looks through the whole campaign after each recorded level, since any of them may have brought
  // the last solution.
  if (std::ranges::all_of(Campaign(), &LevelInterface::AllSolutionsFound)) Achieved(Achievement::BRNDL_CAMPAIGN_100);
}

// ---- The notebook

void HintAchievementChecker::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelHintTaken>(this, &HintAchievementChecker::HintTaken);
  GameEventManager::ListenWhileEnabled<GameEvent_SurfaceCleaned>(this, &HintAchievementChecker::SurfaceCleaned);
}

void HintAchievementChecker::HintTaken(GameEventData&) { Achieved(Achievement::HINTS_USE_HINT); }

void HintAchievementChecker::SurfaceCleaned(GameEventData& data) {
  const HintManager* hints = GameManager::Instance()->HintManager;
  // Other surfaces can be cleaned too; only the scribble that the hint manager names counts.
  if (hints && data.CleanableSurface == hints->cleanableScribble) Achieved(Achievement::HINTS_ONE_CLEAN_PAGE);
}

// ---- Expansions

void DLCCompletionAchievementChecker::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_DLCFinished>(this, &DLCCompletionAchievementChecker::DLCFinished);
}

void DLCCompletionAchievementChecker::DLCFinished(GameEventData& data) {
  for (const DLCAchievementSet& own : DLCCompletionAchievements) {
    // Goes on after a match as well, so several entries may share one key and each gets its turn.
    if (own.DLCKey != data.DLC->key) continue;
    const LevelRecord& last = *data.DLC->levelInterfaces.back()->GetLevelCompletionData();
    const bool hasEnded = last.skipped || !last.solutions.empty();  // not only been reached
    if (own.DLCComplete && hasEnded) Achieved(*own.DLCComplete);
    // Doesn't depend on hasEnded. Either achievement may be left unset in an entry, and then
    // nothing is reported for it.
    if (own.DLCComplete100 && data.DLC->CompletionInfo().AllSolutionsFound()) Achieved(*own.DLCComplete100);
  }
}

void DLC2AllExceptBonusLevelsAchievementChecker::Enabled() {
  // Without a key it never subscribes, so the error comes once per enabling and not with each
  // level.
  if (DLCKey.empty())
    return LogError("No DLC Key has been defined for the DLC2AllExceptBonusLevelsAchievementChecker, cannot queue");
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionIn>(
      this, &DLC2AllExceptBonusLevelsAchievementChecker::LevelBegins);
}

void DLC2AllExceptBonusLevelsAchievementChecker::LevelBegins(GameEventData&) {
  const DLCDetails* expansion = GameManager::Instance()->DLCManager->GetDLCByKey(DLCKey);
  if (!expansion) return LogError("\"" + DLCKey + "\" is no expansion whose credits could be reached");
  // The order of the levels matters. The first locked one ends the search, so reaching the credits
  // proves that all before them are unlocked. With credits in tenth place, a locked eleventh level
  // is never looked at, but a locked fifth one ends it with nothing. Being unlocked is enough;
  // solutions aren't asked for.
  for (const LevelInterface* level : expansion->levelInterfaces) {
    if (!level->IsUnlocked()) return;
    if (level->IsCredits) return Achieved(DLC2NonBonusLevelsFinishedData);
  }
}
