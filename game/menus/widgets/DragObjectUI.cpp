#include "game/menus/widgets/DragObjectUI.h"

REGISTER_COMPONENT(DragObjectUI)
