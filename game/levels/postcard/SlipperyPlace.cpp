#include "game/levels/postcard/SlipperyPlace.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(SlipperyPlace)

void SlipperyPlace::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &SlipperyPlace::Dropped);
}

void SlipperyPlace::Dropped(GameEventData& data) {
  auto* thing = data.LevelObject.As<DragObjectBase>();
  const auto* onTarget = data.LevelObject.As<DragObject>();
  const auto* area = object().Get<Collider>();
  if (!thing || !area || !area->Contains(thing->object().Position().xy())) return;
  if (onTarget && onTarget->InsideTarget()) return;
  thing->MoveObjectToPosition(thing->originObjectPos, seconds, Ease::InOutSine, false, {this, &SlipperyPlace::Arrived});
}

// There it finds room like anything that the hand lets go.
void SlipperyPlace::Arrived(DragObjectBase& thing) { thing.DropObject(false); }
