#include "game/levels/supper_tray/RisesWith.h"

#include "engine/core/SceneObject.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(RisesWith)

void RisesWith::Surround(DrawOrder&, Surroundings& around) const {
  const auto* thing = object().Get<DragObjectBase>();
  if (thing->Placed() && !thing->isBeingHeld) around.Swell(sleeper->LocalScale().y, sleeper->Position().xy());
}
