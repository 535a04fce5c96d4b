#include "game/levels/dressing_table/Mirror.h"

#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(Mirror)

static bool IsTouched(const Collider& thing) {
  const GameCursor* hand = GameCursor::Input();
  return hand && thing.Contains(hand->cursorWorldPos);
}

void Mirror::Update() {
  SetPlaced(object().Position().x > PlacedWhenXGreater);
  if (door) door->SetPreventSelection(!collider->Contains(door->SelectionPoint()));
}

void Mirror::OnPickup() {
  DragObject::OnPickup();
  m_takenAt = object().Position().x;
  m_isAtDoor = door && IsTouched(*door->collider);
  for (ClickTrigger* thing : reflections)
    if (IsTouched(thing->object().Need<Collider>()))
      GameEventManager::AddGameEvent<GameEvent_TriggerClicked>({.Trigger = thing});
}

void Mirror::OnLateDrop() {
  constexpr float push = 0.4f;  // less is a tap, or a pull where the mirror can go no further
  if (m_isAtDoor && door && std::abs(object().Position().x - m_takenAt) < push)
    GameEventManager::AddGameEvent<GameEvent_ObjectClickReleased>({.LevelObject = door});
}
