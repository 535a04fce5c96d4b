#include "game/levels/supper_tray/RisesWith.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(RisesWith)

void RisesWith::Surround(DrawOrder&, Surroundings& around) const {
  around.Swell(sleeper->LocalScale().y, sleeper->Position().xy());
}
