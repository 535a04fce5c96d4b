#include "game/levels/leftovers/TupperwareTowerAchievementsChecker.h"

#include "engine/physics/Collider.h"
#include "game/levels/leftovers/TupperwareTower.h"
#include "game/services/achievements/MobileAchievementManager.h"

REGISTER_COMPONENT(TupperwareTowerAchievementsChecker)

void TupperwareTowerAchievementsChecker::Enabled() {
  using Self = TupperwareTowerAchievementsChecker;
  GameEventManager::ListenWhileEnabled<GameEvent_TupperwareTowerStarted>(this, &Self::TowerStarted);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &Self::BoxPlaced);
  GameEventManager::ListenWhileEnabled<GameEvent_TupperwareTowerFinished>(this, &Self::TowerFinished);
}

void TupperwareTowerAchievementsChecker::TowerStarted(GameEventData& data) {
  m_tower = data.ObjectController.As<TupperwareTower>();
  m_currentInDemandColor = 0;
  m_placedColor.reset();
  m_placedIncorrectColor = m_hasShaken = false;
}

void TupperwareTowerAchievementsChecker::BoxPlaced(GameEventData& data) {
  if (!m_tower || m_tower->isAscending || m_tower->totalSectionsComplete == 0) return;
  if (const auto* box = data.LevelObject.As<TupperwareTowerObject>()) m_placedColor = box->color;
}

void TupperwareTowerAchievementsChecker::Update() {
  if (!m_tower) return;
  if (m_tower->isAscending && m_placedColor) {
    const std::vector<Color>& colors = m_tower->GetColors();
    m_placedIncorrectColor |= *std::exchange(m_placedColor, std::nullopt) != colors[m_currentInDemandColor];
    m_currentInDemandColor = (m_currentInDemandColor + 1) % colors.size();
  }
  m_hasShaken |= m_tower->IsShaking();
}

void TupperwareTowerAchievementsChecker::TowerFinished(GameEventData&) {
  if (!m_placedIncorrectColor) MobileAchievementManager::SetAchievementMet(Achievement::UNIQUE_TUPPERWARE_RAINBOW);
  if (!m_hasShaken) MobileAchievementManager::SetAchievementMet(Achievement::UNIQUE_STABLE_STACKER);
  m_tower = nullptr;
}
