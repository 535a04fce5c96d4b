#include "game/levels/puppets/Misfits.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/objects/DragObject.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(Misfits)

void Misfits::Started() { m_puzzle = object().Get<Draggables>(); }

void Misfits::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectSnapped>(this, &Misfits::ObjectSnapped);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp>(this, &Misfits::ObjectPickedUp);
}

void Misfits::ObjectSnapped(GameEventData&) {
  TheTweens.Cancel(m_wait);
  m_wait = TheTweens.Call(delay, {this, &Misfits::Show});
}

void Misfits::ObjectPickedUp(GameEventData&) {
  TheTweens.Cancel(m_wait);
  Set(nullptr);
}

void Misfits::Show() {
  if (!m_puzzle || m_puzzle->IsSolved) return;
  const auto& things = m_puzzle->dragObjects;
  auto hasPlace = [](const DragObject* thing) { return thing && thing->InsideTarget() && !thing->isBeingHeld; };
  if (!std::all_of(things.begin(), things.end(), hasPlace)) return;
  const SceneObject* nearest = nullptr;
  long most = 0;
  for (const SceneObject* solution : m_puzzle->solutions) {
    const long fitting = std::count_if(things.begin(), things.end(), [&](const DragObject* thing) {
      return Helpers::Contains(thing->activeSolutions, solution);
    });
    if (fitting > most) nearest = solution, most = fitting;
  }
  Set(nearest);
}

void Misfits::Set(const SceneObject* solution) {
  if (!m_puzzle) return;
  for (const DragObject* thing : m_puzzle->dragObjects)
    if (auto* animator = thing ? thing->object().Get<Animator>() : nullptr)
      animator->SetBool(key, solution && !Helpers::Contains(thing->activeSolutions, solution));
}
