#include "game/behaviours/GameObjectSets.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(GameObjectSets)
