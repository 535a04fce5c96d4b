#include "game/levels/dressing_table/Mirror.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(Mirror)

void Mirror::Update() { SetPlaced(object().Position().x > PlacedWhenXGreater); }
