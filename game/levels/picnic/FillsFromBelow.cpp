#include "game/levels/picnic/FillsFromBelow.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "game/helpers/Lists.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(FillsFromBelow)

std::vector<Collider*> FillsFromBelow::FreeFor(const DragObject& dragObj) const {
  auto& puzzle = object().Need<Draggables>();
  const std::vector<Collider*> taken = puzzle.GetOccupiedTargets(&dragObj);
  std::vector<Collider*> free;
  for (Collider* place : puzzle.AllTargets())
    if (place && !Helpers::Contains(taken, place)) free.push_back(place);
  return free;
}

static Collider* FreeBelow(const Collider& place, const std::vector<Collider*>& free) {
  constexpr float layer = 0.3f, width = 1.6f;  // at least, and at most
  const auto isBelow = [&](const Collider* other) {
    const Vec3 above = place.object().LocalPosition() - other->object().LocalPosition();
    return above.y > layer && std::abs(above.x) < width;
  };
  const auto below = std::ranges::find_if(free, isBelow);
  return below == free.end() ? nullptr : *below;
}

bool FillsFromBelow::PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets*) {
  const std::vector<Collider*> free = FreeFor(dragObj);
  if (FreeBelow(target, free)) return false;
  const auto farness = [&](const Collider* place) {
    constexpr float height = 0.6f;  // counts less than what lies aside: in the middle, the lower one is nearer
    const Vec3 away = place->object().Position() - dragObj.objectPos;
    return std::abs(away.x) + height * place->object().LocalPosition().y;
  };
  const auto isNearer = [&](const Collider* other) {
    return other != &target && farness(other) < farness(&target) && other->Contains(dragObj.objectPos.xy()) &&
           !FreeBelow(*other, free);
  };
  return std::ranges::none_of(free, isNearer);
}

// In the hand, over another one than before.
void FillsFromBelow::FollowHand(DragObject& held) {
  const Ref<Collider> before = held.ActiveTarget();
  if (!before || PermitTargetDetection(held, *before)) return;
  held.FlushTargets();
  for (Collider* place : FreeFor(held))
    if (place->Contains(held.objectPos.xy()) && PermitTargetDetection(held, *place))
      return held.ObjectEnteredTarget(*place);
}

void FillsFromBelow::LateUpdate() {
  const auto* puzzle = object().Get<Draggables>();
  if (!puzzle->IsEnabled() || puzzle->IsSolved) return;
  for (DragObject* thing : puzzle->dragObjects) {
    if (thing && thing->isBeingHeld) FollowHand(*thing);
    const Collider* place = thing && thing->IsAtRest() ? thing->ActiveTarget() : nullptr;
    Collider* below = place ? FreeBelow(*place, FreeFor(*thing)) : nullptr;
    if (!below) continue;
    thing->FlushTargets();
    thing->ObjectEnteredTarget(*below);
    return thing->Snap();
  }
}
