#include "game/mechanics/storage/Container.h"

REGISTER_COMPONENT(Container)
