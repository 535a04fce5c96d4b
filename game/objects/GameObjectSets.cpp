#include "game/objects/GameObjectSets.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(GameObjectSets)
