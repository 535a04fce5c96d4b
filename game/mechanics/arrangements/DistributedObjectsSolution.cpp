#include "game/mechanics/arrangements/DistributedObjectsSolution.h"

#include "engine/physics/Collider.h"
#include "game/objects/ObjectSets.h"

REGISTER_COMPONENT(DistributedObjectsSolution)
