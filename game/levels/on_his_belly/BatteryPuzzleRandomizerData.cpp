#include "game/levels/on_his_belly/BatteryPuzzleRandomizerData.h"

#include "engine/render/Sprite.h"

REGISTER_COMPONENT(BatteryPuzzleRandomizerData)
