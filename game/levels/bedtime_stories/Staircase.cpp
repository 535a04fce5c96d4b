#include "game/levels/bedtime_stories/Staircase.h"

#include "game/levels/bedtime_stories/Bookshelf.h"

REGISTER_COMPONENT(Staircase)

bool Staircase::ObjectsOrderMatch(Objects objects, bool) const { return Bookshelf::IsStaircase(objectsOrder, objects); }
