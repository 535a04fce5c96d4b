#include "game/levels/picnic/FillsFromBelow.h"

#include "engine/physics/Collider.h"
#include "game/helpers/Lists.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(FillsFromBelow)

Collider* FillsFromBelow::FreeBelow(const DragObject& dragObj, const Collider& place) const {
  constexpr float layer = 0.3f, width = 1.6f;  // at least, and at most
  const bool liesThere = !dragObj.isBeingHeld && Helpers::Contains(dragObj.activeTargets, &place);
  auto& puzzle = object().Need<Draggables>();
  const std::vector<Collider*> taken = puzzle.GetOccupiedTargets(&dragObj);
  for (Collider* other : puzzle.AllTargets()) {
    if (!other || Helpers::Contains(taken, other)) continue;
    const Vec3 above = place.object().LocalPosition() - other->object().LocalPosition();
    if (above.y > layer && (!liesThere || std::abs(above.x) < width)) return other;
  }
  return nullptr;
}

bool FillsFromBelow::PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets*) {
  return !FreeBelow(dragObj, target);
}

void FillsFromBelow::LateUpdate() {
  const auto* puzzle = object().Get<Draggables>();
  if (!puzzle->IsEnabled() || puzzle->IsSolved) return;
  for (DragObject* thing : puzzle->dragObjects) {
    const Collider* place = thing && thing->IsAtRest() ? thing->ActiveTarget() : nullptr;
    Collider* below = place ? FreeBelow(*thing, *place) : nullptr;
    if (!below) continue;
    thing->FlushTargets();
    thing->ObjectEnteredTarget(*below);
    return thing->Snap();
  }
}
