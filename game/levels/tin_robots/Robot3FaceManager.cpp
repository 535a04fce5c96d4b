#include "game/levels/tin_robots/Robot3FaceManager.h"

#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/switches/IndexedAttribute.h"

REGISTER_COMPONENT(Robot3FaceManager)

void Robot3FaceManager::Update() {
  if (!eyes) return;
  const bool isCrammed = chest && chest->ContainedObjects().size() > hearts.size();
  const bool shine = (!robotState || robotState->CurrentIndex == 0) && !isCrammed && LevelObject::AreAllPlaced(hearts);
  if (eyes->IsEnabled() != shine) eyes->SetEnabled(shine);
}
