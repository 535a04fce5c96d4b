#include "game/levels/home_office/AsksOnceThrough.h"

#include "engine/core/SceneObject.h"
#include "game/levels/home_office/Hourglass.h"

REGISTER_COMPONENT(AsksOnceThrough)

bool AsksOnceThrough::IsDue() const { return object().Get<Hourglass>()->TransferNormal() == 1 && Beckons::IsDue(); }
