#include "game/menus/hints/HintManager.h"

#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"

REGISTER_COMPONENT(HintManager)

void HintManager::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionIn>(this, &HintManager::ResetFlags);
}

void HintManager::TakeHint(int page) {
  LevelInterface* level = LevelInterface::Active();
  if (level && m_hintsTakenIndexes.insert(page).second)
    GameEventManager::AddGameEvent<GameEvent_LevelHintTaken>({.LevelInterface = level});
}

void HintManager::ResetFlags(GameEventData& data) {
  if (data.LevelInterface->LevelId() == m_lastPlayedLevel) return;
  m_lastPlayedLevel = data.LevelInterface->LevelId();
  m_hintsTakenIndexes.clear();
}
