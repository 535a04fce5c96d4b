#include "game/menus/DragObjectUI.h"

REGISTER_COMPONENT(DragObjectUI)
