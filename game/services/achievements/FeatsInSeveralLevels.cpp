/*
 * Watches for feats that aren't tied to one level, through listeners that last as long as their
 * component is enabled. The cat tracker gathers pulls and swats from the moment a level comes in
 * and judges them when its result is recorded. The two others compare with lists of names from
 * their settings: one asks the level list what is solved, the other collects the names of placed
 * objects as they come. What is met goes to MobileAchievementManager, which drops what the account
 * is known to have.
 */
#include "game/services/achievements/FeatsInSeveralLevels.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/helpers/Lists.h"
#include "game/interludes/cat/CatGrab.h"
#include "game/objects/LevelObject.h"
#include "game/services/achievements/MobileAchievementManager.h"

REGISTER_COMPONENT(CatAchievementTracker)
REGISTER_COMPONENT(SweepAwayAchievementChecker)
REGISTER_COMPONENT(PathOfDestructionAchievementChecker)

static constexpr auto Achieve = MobileAchievementManager::SetAchievementMet;

// ---- The cat

void CatAchievementTracker::Enabled() {
  using Manager = GameEventManager;
  using Self = CatAchievementTracker;
  Manager::ListenWhileEnabled<GameEvent_LevelTransitionIn>(this, &Self::LevelBegins);
  Manager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &Self::PawClicked);
  Manager::ListenWhileEnabled<GameEvent_CatEvent>(this, &Self::CatPulls);
  Manager::ListenWhileEnabled<GameEvent_LevelRecorded>(this, &Self::LevelComplete);
  Manager::ListenWhileEnabled<GameEvent_CatPetStreak>(this, &Self::WasStroked);
}

void CatAchievementTracker::LevelBegins(GameEventData&) {
  m_hasSwatCatInLevel = false;
  m_pullCount = 0;
  // Set back by one whole interval, so that the first pull counts even if the level before ended
  // in one. At clock 0 the difference is 0.5, which isn't less than 0.5.
  m_mostRecentCatEvent = -minimumTimeBetweenCatEvents;
}

void CatAchievementTracker::PawClicked(GameEventData& data) {
  const CatGrab* cat = data.SceneObject ? data.SceneObject->GetInParents<CatGrab>() : nullptr;
  // Only a click on the arm's own object is a swat; the rest of the cat doesn't count.
  if (!cat || data.SceneObject != &cat->catArm->object()) return;
  m_hasSwatCatInLevel = true;
  Achieve(Achievement::UNIQUE_BAD_KITTY);
}

bool CatAchievementTracker::IsPulling() const {
  return TheClock.now - m_mostRecentCatEvent < minimumTimeBetweenCatEvents;
}

void CatAchievementTracker::CatPulls(GameEventData&) {
  // Asked before the time is renewed, or IsPulling would hold at once and nothing would be
  // counted. Since every event renews it, events at 10.0, 10.3 and 10.7 s are one pull, and one at
  // 11.5 s is the second.
  if (!IsPulling()) ++m_pullCount;
  m_mostRecentCatEvent = TheClock.now;
}

void CatAchievementTracker::LevelComplete(GameEventData& data) {
  const LevelInterface& level = *data.LevelInterface;
  if (level.Skipped() || !level.LevelTransform()->GetInChildren<CatGrab>()) return;
  const bool isBeforeSecondPull = m_pullCount < 2 && !m_hasSwatCatInLevel;
  // A second pull still under way at the end isn't held against the player: with a count of 2, a
  // last event 0.3 s ago passes, one 0.6 s ago doesn't.
  if (isBeforeSecondPull || (m_pullCount == 2 && IsPulling())) Achieve(Achievement::UNIQUE_KEEP_AWAY);
}

void CatAchievementTracker::WasStroked(GameEventData&) { Achieve(Achievement::UNIQUE_PERFECT_PET_CAT); }

// ---- Taking away

void SweepAwayAchievementChecker::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelRecorded>(this, &SweepAwayAchievementChecker::LevelComplete);
}

void SweepAwayAchievementChecker::LevelComplete(GameEventData& data) {
  if (!Helpers::Contains(removeableLevels, data.LevelInterface->LevelId())) return;
  const LevelList& levels = GameManager::Instance()->levelManager->LevelInterfaces;
  // Levels outside the list pass unseen. The solution count must already include the level just
  // recorded, or solving the last one would go unnoticed here.
  const bool areAllSolved = std::ranges::all_of(levels, [&](const LevelInterface* level) {
    return !Helpers::Contains(removeableLevels, level->LevelId()) || level->SolutionsFoundCount() > 0;
  });
  if (areAllSolved) Achieve(Achievement::UNIQUE_SWEEP);
}

void PathOfDestructionAchievementChecker::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this,
                                                               &PathOfDestructionAchievementChecker::ObjectPlaced);
}

void PathOfDestructionAchievementChecker::ObjectPlaced(GameEventData& data) {
  if (!data.LevelObject || !Helpers::Contains(removeableObjectNames, data.LevelObject->object().name)) return;
  // A set, so that the same name placed twice counts once. It isn't emptied between levels, and
  // its size can only match if the settings hold no name twice.
  m_removedObjects.insert(data.LevelObject->object().name);
  if (m_removedObjects.size() == removeableObjectNames.size()) Achieve(Achievement::UNIQUE_PATH_OF_DESTRUCTION);
}
