#include "game/levels/home_office/AsksToBeTurned.h"

#include "engine/core/SceneObject.h"
#include "game/levels/home_office/Hourglass.h"

REGISTER_COMPONENT(AsksToBeTurned)

bool AsksToBeTurned::Holds() const { return object().Need<Hourglass>().IsTime(); }
