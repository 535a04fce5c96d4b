#include "tests/engine/physics/PhysicsScene.h"

REGISTER_COMPONENT(Ear)
