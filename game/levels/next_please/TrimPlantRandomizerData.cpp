#include "game/levels/next_please/TrimPlantRandomizerData.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"

REGISTER_COMPONENT(TrimPlantRandomizerData)
