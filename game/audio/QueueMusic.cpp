#include "game/audio/QueueMusic.h"

REGISTER_COMPONENT(QueueMusic)
