#include "game/levels/coat_pockets/SortingItem_DragObject.h"

REGISTER_COMPONENT(SortingItem_DragObject)
