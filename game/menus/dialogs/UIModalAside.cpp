#include "game/menus/dialogs/UIModalAside.h"

#include "game/menus/Subjects.h"

REGISTER_COMPONENT(UIModalAside)

Vec2 UIModalAside::PlaceFor(Vec2 size) const { return Subjects().EmptiestPlace(size); }
