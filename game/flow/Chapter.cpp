#include "game/flow/Chapter.h"

#include "engine/audio/AudioClip.h"
#include "engine/render/Sprite.h"

REGISTER_COMPONENT(Chapter)
