#include "game/levels/hat_boxes/TiedTogether.h"

#include "engine/core/SceneObject.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(TiedTogether)

void TiedTogether::Update() {
  const bool isTied = LevelObject::AreAllPlaced(boxes);
  for (const LevelObject* box : boxes) box->object().Child("Bow")->SetActive(isTied);
}
