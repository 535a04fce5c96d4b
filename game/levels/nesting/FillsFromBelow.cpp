#include "game/levels/nesting/FillsFromBelow.h"

#include "engine/physics/Collider.h"
#include "game/helpers/Lists.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(FillsFromBelow)

const Collider* FillsFromBelow::FreeBelow(const DragObject& dragObj, const Collider& place) const {
  constexpr float layer = 0.3f;  // at least
  auto& puzzle = *object().Get<Draggables>();
  const std::vector<Collider*> taken = puzzle.GetOccupiedTargets(&dragObj);
  const float highest = place.object().LocalPosition().y - layer;
  for (Collider* other : puzzle.AllTargets())
    if (other && other->object().LocalPosition().y < highest && !Helpers::Contains(taken, other)) return other;
  return nullptr;
}

bool FillsFromBelow::PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets*) {
  return !FreeBelow(dragObj, target);
}

void FillsFromBelow::LateUpdate() {
  const auto* puzzle = object().Get<Draggables>();
  if (!puzzle->IsEnabled() || puzzle->IsSolved) return;
  for (DragObject* thing : puzzle->dragObjects) {
    const Collider* place = thing && !thing->isBeingMoved() ? thing->ActiveTarget() : nullptr;
    const Collider* below = place ? FreeBelow(*thing, *place) : nullptr;
    if (below) return thing->SlideTo(Vec3(below->object().Position().xy(), thing->object().Position().z));
  }
}
