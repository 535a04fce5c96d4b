#include "game/interludes/cat/CatEvent.h"

REGISTER_COMPONENT(CatEvent)
