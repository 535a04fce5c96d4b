#include "game/services/achievements/AchievementCounters.h"

#include "game/daily/RuzirEdozManager.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/services/achievements/MobileAchievementManager.h"

REGISTER_COMPONENT(HintsTakenCounter)
REGISTER_COMPONENT(TidiedObjectCounter)
REGISTER_COMPONENT(PuzzleCounter)

static constexpr auto Count = MobileAchievementManager::IncrementTrackingAchievement;

void HintsTakenCounter::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelHintTaken>(this, &HintsTakenCounter::HintTaken);
}
void HintsTakenCounter::HintTaken(GameEventData&) { Count(TrackingValue::HINT_TRACKING, 1); }

void TidiedObjectCounter::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelRecorded>(this, &TidiedObjectCounter::LevelComplete);
}
void TidiedObjectCounter::LevelComplete(GameEventData& data) {
  const LevelInterface& level = *data.LevelInterface;
  if (!level.Skipped()) Count(TrackingValue::ITEMS_TIDIED_TRACKING, level.GetPlacedObjectsCount());
}

void PuzzleCounter::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelRecorded>(this, &PuzzleCounter::LevelComplete);
}
void PuzzleCounter::LevelComplete(GameEventData& data) {
  const LevelInterface& level = *data.LevelInterface;
  const GameManager& game = TheGame();
  if (level.IsRuzirEdoz()) {
    const RuzirEdozDetails* day = game.PlayedRuzirEdoz();
    if (!day || !day->IsComplete() || !level.ReactToDailyCompleting()) return;  // it was complete before
    Count(TrackingValue::DAILY_RUVA_COMPLETE_TRACKING, 1);
    Count(TrackingValue::DAILY_RUVA_STREAK_TRACKING, game.RuzirEdozManager->GetLongestStreakFromHistory());
  } else if (level.Skipped()) {
    Count(TrackingValue::CAMPAIGN_SKIPPED_TRACKING, 1);
  }
}
