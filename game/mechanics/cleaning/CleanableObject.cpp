#include "game/mechanics/cleaning/CleanableObject.h"

#include "game/behaviours/looks/CleanableSurface.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(CleanableObject)

void CleanableObject::Created() {
  LevelObject::Created();
  if (!cleanableSurface) cleanableSurface = object().Get<CleanableSurface>();
}

void CleanableObject::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &CleanableObject::CheckSurfaceState);
}

void CleanableObject::CheckSurfaceState(GameEventData& data) {
  if (!cleanableSurface || !data.LevelObject || cleanableSurface->WipeObject != &data.LevelObject->object()) return;
  SetPlaced(cleanableSurface->IsCleaned());
  if (LevelObject* wiper = data.LevelObject)
    wiper->SetPlaced(CleanableSurfaceManager::Instance().HasCleanedAll(wiper->object()));
}
