#include "game/levels/postcard/BeginsMended.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(BeginsMended)

void BeginsMended::Started() {
  const LevelInterface* level = LevelInterface::Active();
  if (!level || level->SolutionsFoundCount() == 0 || level->AllSolutionsFound()) return;
  for (DragObject* piece : pieces) {
    if (!piece || piece->targets->empty() || !piece->targets[0]) continue;
    const Vec3 place = piece->targets[0]->object().Position();
    piece->object().SetPosition({place.x, place.y, piece->object().Position().z});
    piece->object().SetRotation(0);
  }
}
