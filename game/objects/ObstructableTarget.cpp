#include "game/objects/ObstructableTarget.h"

#include <algorithm>

#include "engine/physics/Physics.h"
#include "game/helpers/Lists.h"
#include "game/input/HitOrder.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(ObstructableTarget)

void ObstructableTarget::Started() { m_targetCollider = object().Get<Collider>(); }

void ObstructableTarget::AddObstruction(Collider& obstruction) {
  if (!Helpers::Contains(obstructors, &obstruction)) obstructors.push_back(&obstruction);
}

bool ObstructableTarget::IsObstructed() const {
  if (obstructors.empty() || !m_targetCollider) return false;
  std::vector<Collider*> there =
      Physics::Get().CollidersAt(m_targetCollider->WorldBounds().centre.xy(), kDefaultRayLayers);
  return std::any_of(there.begin(), there.end(), [this](Collider* collider) {
    return Helpers::Contains(obstructors, collider) && collider->object().Position().z < object().Position().z;
  });
}

bool ObstructableTarget::PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets*) {
  if (IsObstructed()) return false;
  std::vector<Collider*> above =
      Helpers::GetHitsAbove(target, Physics::Get().CollidersAt(dragObj.object().Position().xy()));
  return !Helpers::ListsIntersect(above, obstructors);
}
