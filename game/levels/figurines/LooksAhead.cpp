#include "game/levels/figurines/LooksAhead.h"

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/arrangements/GroupSolution.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LooksAhead)

bool LooksAhead::IsNear(const std::vector<Ref<DragObject>>& some) const {
  return Helpers::ListsIntersect(GroupSolution::Neighbours(object().Need<DragObject>()), some);
}

void LooksAhead::Update() {
  object().Need<SpriteRenderer>().sprite = IsNear(noses) ? blushes : IsNear(things) ? sees : stares;
}
