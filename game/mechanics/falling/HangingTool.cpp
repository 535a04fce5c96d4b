#include "game/mechanics/falling/HangingTool.h"

#include <algorithm>

#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(HangingTool)

void HangingTool::Enabled() {
  SetActiveCollisions(hangObjectOnStart ? All : Floor);
  DragObject::Enabled();
}

void HangingTool::OnPickup() {
  DragObject::OnPickup();
  SetActiveCollisions(None);
}

bool HangingTool::OnDrop() {
  SetActiveCollisions(All);
  return DragObject::OnDrop();
}

void HangingTool::OnPlaced() {
  if (sendToSort == SortingLayer::Default) SetSortOrderAndZDepth(0);
  if (objectSFX && doPlacedSound && !std::exchange(m_placedSoundPlayed, true)) objectSFX->Placed();
}

// ---- What it touches

void HangingTool::SetActiveCollisions(int collisionTypes) {
  if (collisionTypes == ActiveCollisions) return;
  ActiveCollisions = collisionTypes;
  const bool isSolid = collisionTypes & (Floor | Tools);
  if (collider) collider->SetEnabled(isSolid);
  if (isSolid) SetCollisionLayer(collisionTypes & Tools ? HitToolsCollisionLayerName : AvoidToolsCollisionLayerName);
  ToggleHookPoints(collisionTypes & Hooks);
}

void HangingTool::ToggleHookPoints(bool on) {
  for (Collider* hookPoint : HookPoints)
    if (hookPoint) hookPoint->object().SetActive(on);
}

void HangingTool::ContactBegin(const Contact& contact) {
  const LevelInterface* level = LevelInterface::Active();
  if (isBeingHeld || !contact.other || !level || level->Completed()) return;
  if (Helpers::Contains(FloorColliders, contact.other)) return Land(contact);
  if (contact.other->object().Layer() == PegsCollisionLayerName) return Catch();
  const auto* tool = contact.other->object().GetInParents<HangingTool>();
  if (!tool || tool->Placed()) return;
  SetActiveCollisions(Floor);
  DragObject::ContactBegin(contact);  // it may come to lie there
}

void HangingTool::Land(const Contact& contact) {
  SetActiveCollisions(Floor);
  DragObject::ContactBegin(contact);
  if (std::abs(SignedAngle(object().Rotation())) <= ApplyTiltMaxDeltaAngle) TipOver();
}

// Further to the side that it leans to.
void HangingTool::TipOver() {
  if (!rigidbody || !collider) return;
  const Bounds bounds = collider->WorldBounds();
  const Vec2 at = bounds.centre.xy() + Vec2{0, bounds.Size().y / 2 * TiltForceHeightNormal};
  const float side = SignedAngle(object().Rotation()) > 0 ? -1 : 1;
  rigidbody->AddForceAt({side * FloorImpactTiltForce, 0}, at);
}

void HangingTool::Catch() {
  if (isDropping) DropCompleted();
  if (objectSFX && !snapSilently) objectSFX->SnapSound(true);
  GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = this});
}

// ---- Where it is

bool HangingTool::IsTouchingFloor() const {
  return collider && std::ranges::any_of(FloorColliders, [this](const Collider* floor) {
           return floor && Physics::Get().AreTouching(*collider, *floor);
         });
}

bool HangingTool::IsHangingOnTargetPegs() const { return !IsLoose() && TargetHooksWithinRange(); }

bool HangingTool::TargetHooksWithinRange() const {
  std::size_t count = 0;
  for (const Collider* hookPoint : HookPoints)
    for (const Collider* hook : HookTargets)
      count += hookPoint && hook && HookPointInProximityToHook(*hookPoint, *hook);
  return count == HookPoints.size();
}

bool HangingTool::HookPointInProximityToHook(const Collider& hookPoint, const Collider& hook) const {
  return Length((hookPoint.object().Position() - hook.object().Position()).xy()) < PlacedOnHookTolerance;
}
