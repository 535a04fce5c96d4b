#include "game/menus/hints/HintManager.h"

#include "engine/core/Log.h"
#include "game/behaviours/looks/CleanableSurface.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/menus/MenuManager.h"
#include "game/menus/hints/HintMenu.h"

REGISTER_COMPONENT(HintManager)

void HintManager::Update() {
  if (!cleanableScribble) {
    LogError("Hint Manager needs cleanable scribble set from hint menu.");
    return DestroyAtFrameEnd(this);
  }
  const HintMenu* menu = MenuManager::Instance()->GetMenu<HintMenu>();
  LevelInterface* level = LevelInterface::Active();
  if (!menu || !level || !cleanableScribble->SurfaceDetails) return;
  const int page = menu->GetHintPageIndexFromSurface(*cleanableScribble);
  if (page < 0) return;
  const float clean = cleanableScribble->SurfaceDetails->CleanNormal;
  if (clean > hintUsedAtNormal && m_hintsTakenIndexes.insert(page).second)
    GameEventManager::AddGameEvent<GameEvent_LevelHintTaken>({.LevelInterface = level});
  if (clean > hintFullyCleanedAtNormal && m_hintsFullCleanedIndexes.insert(page).second)
    GameEventManager::AddGameEvent<GameEvent_SurfaceCleaned>({.CleanableSurface = cleanableScribble});
}

void HintManager::ResetFlags() {
  m_hintsTakenIndexes.clear();
  m_hintsFullCleanedIndexes.clear();
}
