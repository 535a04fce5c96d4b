#include "game/objects/ObstructableTarget.h"

#include <algorithm>

#include "engine/physics/Physics.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/input/HitOrder.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(ObstructableTarget)

void ObstructableTarget::Started() { m_targetCollider = object().Get<Collider>(); }

void ObstructableTarget::AddObstruction(Collider& obstruction) {
  if (!Helpers::Contains(obstructors, &obstruction)) obstructors.push_back(&obstruction);
}

// What the hand has lifted lies on nothing.
static bool IsHeld(const Collider& collider) {
  const auto* thing = collider.object().Get<DragObjectBase>();
  return thing && thing->isBeingHeld;
}

bool ObstructableTarget::IsObstructed() const {
  if (obstructors.empty() || !m_targetCollider) return false;
  std::vector<Collider*> there =
      Physics::Get().CollidersAt(m_targetCollider->WorldBounds().centre.xy(), kDefaultRayLayers);
  return std::any_of(there.begin(), there.end(), [this](Collider* collider) {
    return Helpers::Contains(obstructors, collider) && !IsHeld(*collider) &&
           collider->object().Position().z < object().Position().z;
  });
}

bool ObstructableTarget::IsCovered(const DragObject& dragObj, const Collider& target) const {
  std::vector<Collider*> above =
      Helpers::GetHitsAbove(target, Physics::Get().CollidersAt(dragObj.object().Position().xy()));
  std::erase_if(above, [](const Collider* collider) { return IsHeld(*collider); });
  return Helpers::ListsIntersect(above, obstructors);
}

bool ObstructableTarget::PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets*) {
  if (!IsObstructed() && !IsCovered(dragObj, target)) return true;
  const Refusal refusal{&dragObj, &target};
  if (!Helpers::Contains(m_refusals, refusal)) m_refusals.push_back(refusal);
  return false;
}

void ObstructableTarget::LateUpdate() {
  const bool wasObstructed = std::exchange(Obstructed, IsObstructed());
  if (Obstructed) return;
  std::vector<Ref<Collider>> free;
  if (wasObstructed) free.push_back(m_targetCollider);
  std::erase_if(m_refusals, [&](const Refusal& refusal) {
    if (!refusal.dragObj || !refusal.target) return true;
    if (IsCovered(*refusal.dragObj, *refusal.target)) return false;
    if (!Helpers::Contains(free, refusal.target)) free.push_back(refusal.target);
    return true;
  });
  for (const Ref<Collider>& target : free) GameEventManager::AddGameEvent<GameEvent_TargetIsFree>({.Target = target});
}
