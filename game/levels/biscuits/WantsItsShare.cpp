#include "game/levels/biscuits/WantsItsShare.h"

#include "engine/physics/Collider.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(WantsItsShare)

bool WantsItsShare::HasIt() const { return !share->isBeingHeld && share->ActiveTarget() == place; }
