#include "game/levels/figurines/LooksAhead.h"

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/arrangements/GroupSolution.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LooksAhead)

void LooksAhead::Update() {
  const std::vector<DragObject*> near = GroupSolution::Neighbours(*object().Get<DragObject>());
  object().Get<SpriteRenderer>()->sprite = Helpers::ListsIntersect(near, noses)    ? blushes
                                           : Helpers::ListsIntersect(near, things) ? sees
                                                                                   : stares;
}
