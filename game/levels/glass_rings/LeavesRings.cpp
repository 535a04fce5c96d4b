#include "game/levels/glass_rings/LeavesRings.h"

#include <algorithm>

#include "engine/core/Tweens.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/cleaning/Clearables.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LeavesRings)

void LeavesRings::Enabled() { GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(this, &LeavesRings::PutDown); }

void LeavesRings::PutDown(DragObject&) {
  constexpr float untilItStands = 0.7f;  // it may still slide back, or into its place
  TheTweens.Call(untilItStands, {this, &LeavesRings::LeaveRing}, {.on = &object()});
}

void LeavesRings::LeaveRing() {
  const DragObject& glass = object().Need<DragObject>();
  if (glass.isBeingHeld || glass.InsideTarget()) return;
  std::vector<Ref<LevelObject>>& rings = table->ClearableObjects;
  auto isThere = [this](const LevelObject* ring) {
    return !ring->Placed() && Length((ring->object().Position() - object().Position()).xy()) < 0.1f;
  };
  if (std::ranges::any_of(rings, isThere)) return;
  auto wiped = std::ranges::find_if(rings, [](const LevelObject* ring) { return ring->Placed(); });
  const bool isNew = wiped == rings.end();
  if (isNew && static_cast<int>(rings.size()) >= most) return;

  const SceneObject& original = rings.front()->object();
  LevelObject& ring = isNew ? Instantiate(original, original.Parent())->Need<LevelObject>() : **wiped;
  ring.SetPlaced(false);
  ring.object().SetPosition({object().Position().xy(), original.Position().z});
  ring.object().SetActive(true);
  if (isNew) table->AddClearableObject(ring);
  else table->SetSolved(false);
}
