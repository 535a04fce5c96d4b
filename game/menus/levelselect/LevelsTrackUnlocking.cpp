// How new levels unlock, one after the other, as soon as the player comes to see them.
#include "engine/ui/RectTransform.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelsCompletionInfo.h"
#include "game/flow/SaveSystem.h"
#include "game/input/InputHelpers.h"
#include "game/menus/levelselect/LevelIcon.h"
#include "game/menus/levelselect/LevelSelect.h"
#include "game/menus/levelselect/LevelsOverviewScrollbar.h"
#include "game/menus/levelselect/LevelsTrack.h"
#include "game/menus/levelselect/SkipTooltip.h"

void LevelsTrack::PrepareOpening() {
  m_readyToPush = false;
  for (LevelIcon* icon : trackItems) icon->RefreshIconAppearance();
  if (m_overview) m_overview->UpdateOverviewAppearance();
  m_toUnlock = GetLevelsToUnlock();
  const LevelInterface* goal = m_toUnlock.empty() ? LevelInterface::Active() : &*m_toUnlock.front();
  if (goal) SetScrollToItem(GetTrackIndexForLevel(goal->LevelIndex));
}

void LevelsTrack::MenuActivated(GameEventData& data) {
  if (data.Menu == levelSelect) PerformLevelsUnlock(m_toUnlock);
}

// What is unlocked in the save and has not been shown here. If there is nothing left to solve, the next one follows.
LevelList LevelsTrack::GetLevelsToUnlock() const {
  const LevelsCompletionInfo progress(levelSelect->Levels);
  LevelList levels = progress.LevelsToUnlockOnSelect();
  if (levels.empty() || !progress.AllLevelsSolved()) return levels;
  const int next = GetTrackIndexForLevel(progress.LastUnlockedLevel()->LevelIndex) + 1;
  if (next >= LevelCount() || trackItems[next]->level->IsManualUnlock()) return levels;
  SaveSystem::data->SaveLevelData(*trackItems[next]->level, "");
  levels.push_back(trackItems[next]->level);
  return levels;
}

void LevelsTrack::PerformLevelsUnlock(LevelList levels) {
  if (levels.empty()) return;
  m_toUnlock = std::move(levels);
  m_unlockedCount = 0;
  levelSelect->SetInteractive(false);
  if (skipTooltip) skipTooltip->Show(false);
  const float seconds = levelUnlockScrollSpeed * static_cast<float>(m_toUnlock.size());
  SmoothScrollToItem(GetTrackIndexForLevel(m_toUnlock.back()->LevelIndex), seconds);
  m_unlockTween = TheTweens.Value(0, 1, seconds,
                                  {.ease = scrollEaseType,
                                   .realTime = true,
                                   .onStep = {this, [this](float part, float) { UnlockStep(part); }},
                                   .onComplete = {this, &LevelsTrack::EndUnlocking},
                                   .on = &object()});
}

// The first press tells that a second one skips the rest.
void LevelsTrack::UnlockStep(float part) {
  if (InputHelpers::InputStartPress() || PadloomPlayer::GetAnyButtonDown()) {
    if (!skipTooltip || skipTooltip->Showing()) return SkipUnlocking();
    skipTooltip->Show(true);
  }
  UnlockLevels(static_cast<int>(part * static_cast<float>(m_toUnlock.size())) + 1);
}

void LevelsTrack::SkipUnlocking() {
  TheTweens.Cancel(m_unlockTween);
  if (skipTooltip) skipTooltip->Show(false);
  UnlockLevels(static_cast<int>(m_toUnlock.size()), true);
  SmoothScrollToItem(GetTrackIndexForLevel(m_toUnlock.back()->LevelIndex), levelUnlockScrollSpeed);
  m_unlockTween =
      TheTweens.Call(levelUnlockScrollSpeed, {this, &LevelsTrack::EndUnlocking}, {.realTime = true, .on = &object()});
}

// The first so many. Of those that are skipped, only one is heard.
void LevelsTrack::UnlockLevels(int count, bool isSkipped) {
  for (bool isMuted = false; m_unlockedCount < std::min(count, static_cast<int>(m_toUnlock.size()));
       isMuted = isSkipped) {
    const LevelInterface& level = *m_toUnlock[m_unlockedCount++];
    const int item = GetTrackIndexForLevel(level.LevelIndex);
    if (item < 0) continue;
    if (SaveData::LevelCompletionData* record = level.GetLevelCompletionData()) record->unlockedOnLevelSelect = true;
    trackItems[item]->IconUnlock(isMuted);
    if (m_overview) m_overview->OverviewItemUnlock(item);
  }
}

void LevelsTrack::EndUnlocking() {
  UnlockLevels(static_cast<int>(m_toUnlock.size()), true);
  m_toUnlock.clear();
  if (skipTooltip) skipTooltip->Show(false);
  if (levelSelect->IsActiveMenu()) levelSelect->SetInteractive(true);
  SaveSystem::SaveGame();
}
