#include "game/behaviours/bodies/HangsUp.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(HangsUp)

void HangsUp::Enabled() { GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(things, this, &HangsUp::Dropped); }

void HangsUp::Dropped(DragObjectBase& thing) {
  const Vec3 nail = object().Position();
  if (object().Need<Collider>().Contains(thing.object().Position().xy())) thing.SlideTo(nail);
}
