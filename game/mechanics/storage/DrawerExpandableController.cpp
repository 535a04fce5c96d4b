/*
 * Sorts things between drawers and decides which targets inside them can be used.
 * TryAddObjectToDrawer leaves a thing where it is, moves it into the drawer that HoveredDrawer
 * finds, or passes it to ObjectDroppedOutsideAnyDrawer. Apart from that, each physics step makes
 * loose whatever an expandable drawer reports as having left it. A thing that is picked up loses
 * its target if PermitTargetDetection would no longer grant it.
 */
#include "game/mechanics/storage/DrawerExpandableController.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/storage/DrawerExpandable.h"

REGISTER_COMPONENT(DrawerExpandableController)

void DrawerExpandableController::Enabled() {
  DrawerController::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(DrawerableObjects, this,
                                                          &DrawerExpandableController::LeaveTarget);
}

bool DrawerExpandableController::PermitTargetDetection(DragObject&, Collider& target, GameObjectSets*) {
  // The drawer is sought upwards from the target, inactive ones too. An expandable one must be
  // open beyond its threshold, any other just open, and a target outside all drawers is free.
  const auto* drawer = target.object().GetInParents<Drawer>(Inactive::Included);
  if (const auto* expandable = dynamic_cast<const DrawerExpandable*>(drawer)) return expandable->LargeEnoughForTarget();
  return !drawer || drawer->Open();
}

void DrawerExpandableController::PhysicsStep() {
  for (Drawer* drawer : Drawers)
    if (auto* expandable = dynamic_cast<DrawerExpandable*>(drawer))
      for (LevelObject* outside : expandable->RemoveExternalObjects()) AddObjectToLooseContainer(*outside);
}

void DrawerExpandableController::LeaveTarget(DragObject& picked) {
  Collider* target = picked.ActiveTarget();
  // The groups can be null because PermitTargetDetection ignores them here.
  if (!target || PermitTargetDetection(picked, *target, nullptr)) return;
  picked.FlushTargets();
  picked.ObjectExitedTarget(nullptr);
}

// The one that it lies in comes before the topmost.
Drawer* DrawerExpandableController::HoveredDrawer(const LevelObject& object, Drawer* current) const {
  std::vector<Collider*> floors;
  // A drawer can itself be the object, and must not be found as its own container.
  for (const Drawer* drawer : Drawers)
    if (drawer && drawer != &object && drawer->FloorCollider &&
        drawer->FloorCollider->Contains(object.object().Position().xy()))
      floors.push_back(drawer->FloorCollider);
  // Where floors overlap, the present drawer wins even when another lies on top, so a thing
  // doesn't change drawers by itself.
  if (current && Helpers::Contains(floors, static_cast<Collider*>(current->FloorCollider))) return current;
  return GetDrawerFromFloor(GameCursor::GetTopHit(floors));
}

static bool LiesInPicture(const LevelObject& object, const Drawer& drawer) {
  const auto* picture = drawer.object().Get<SpriteRenderer>();
  // The local position is compared with the sprite's bounds, which fits only while the object
  // hangs directly below the drawer.
  return picture && picture->sprite && picture->sprite->Bounds().Contains(object.object().LocalPosition().xy());
}

void DrawerExpandableController::TryAddObjectToDrawer(LevelObject& object, bool) {
  Drawer* current = CurrentDrawerForObject(object);
  if (current && LiesInPicture(object, *current)) return;
  Drawer* drawer = HoveredDrawer(object, current);
  if (!drawer) return ObjectDroppedOutsideAnyDrawer(object, 0);
  if (drawer->Open() && drawer != current) {
    // It has to leave the old drawer first, or two drawers would hold it.
    if (current) current->RemoveObject(object);
    return AddObjectToDrawer(*drawer, object);
  }
  // What is left is a drawer that isn't open, or the present one with the thing off its picture.
  // Unless it is shut, nothing changes; above a shut one the thing becomes loose after a delay.
  if (!drawer->Shut()) return;
  drawer->IgnoreDrawerCollisions(object, true, false);
  ObjectDroppedOutsideAnyDrawer(object, addToLooseDelay);
}

void DrawerExpandableController::ObjectDroppedOutsideAnyDrawer(LevelObject& object, float delay) {
  if (object.Placed()) return;
  // Drawers let go of it before the base makes it loose; a placed object has already been left
  // alone.
  for (Drawer* drawer : Drawers)
    if (drawer && drawer->ContainsObject(&object)) drawer->RemoveObject(object);
  DrawerController::ObjectDroppedOutsideAnyDrawer(object, delay);
}
