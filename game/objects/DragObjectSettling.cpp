// What a drag object does when its controller has placed it, and when it loses its hold.
#include "engine/core/SceneObject.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/behaviours/bodies/RelativeRigidbody.h"
#include "game/behaviours/looks/SyncSort.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/objects/DragObject.h"
#include "game/objects/ITargetDelegate.h"

void DragObject::ObjectPlaced(GameEventData& data) {
  if (Placed() && !isBeingHeld) Settle(data.Index);
}

void DragObject::DependencyPlaced(DragObject& placed) {
  GameEventManager::AddGameEvent<GameEvent_ObjectDependencyPlaced>({.LevelObject = this, .OtherObject = &placed});
}

void DragObject::Settle(int sortIndex) {
  if (cullActiveTargetsOnPlaced) CullActiveTargetsOnPlaced();
  OnPlaced();
  if (!InsideTarget()) return;
  if (cancelDropOnPlaced) CancelDrop();
  if (snapOnTarget && snapEvent != SnapType::None && !(snapped && SitsOnTarget())) {
    isDropping = false;
    Snap();
  }
  TheTweens.Cancel(snapRotateTween);
  m_drop.CancelTurn();
  Straighten();
  if (constrainAllOnPlaced) FreezeRigidbody(true, false);
  bool sortsByEvent = sendToSort == SortingLayer::Default || sendToSort == SortingLayer::Foreground;
  const GameCursor* cursor = GameCursor::Input();
  SetSortOrderAndZDepth(sortsByEvent || !cursor ? sortIndex : cursor->layerIndex());
  if (!allowReplacement) {
    if (rigidbody) rigidbody->SetSimulated(false);
    m_isFixed = m_isFixed || TakesInput();
    SetInteractable(false);
  }
  if (noCollideOnPlaced) SetCollisionLayer("NoCollideOnPlaced");
  if (doPlacedSound && objectSFX) objectSFX->Placed();
}

void DragObject::Straighten() {
  const Collider* target = ActiveTarget();
  if (cancelPlacedRotation || dropTiltSpeed <= 0 || !target || IsOwnPart(*target)) return;
  if (TheTweens.IsRunning(placedRotateTween)) return;
  TweenOptions options{.ease = Ease::OutBack, .onComplete = {this, &DragObject::PlacedComplete}};
  if (inheritTargetOrientation) {
    options.overshoot = snapOvershoot;
    placedRotateTween = TurnLikeTarget(dropTiltSpeed, options);
  } else {
    placedRotateTween = TheTweens.TurnTo(TiltPivotObj(), objectRot, dropTiltSpeed, options);
  }
}

void DragObject::PlacedComplete() {
  GameEventManager::AddGameEvent<GameEvent_ObjectPlacedComplete>({.LevelObject = this});
}

// ---- Losing its hold

void DragObject::DependencyUnplaced(DragObject&) {
  if (!Placed() || CanPlace()) return;
  SetPlaced(false);
  FallOff(false);
}

void DragObject::FallOff(bool doDropSfx) {
  if (std::exchange(m_isFixed, false)) SetInteractable(true);
  DragObjectBase::FallOff(doDropSfx);
}

void DragObject::SlideTo(Vec3 place, Caller by) {
  FlushTargets();
  snapped = false;
  const SceneObject* around = object().Parent();
  const bool isNested = around && (around->tag == "Target" || Helpers::Contains(targets, around->Get<Collider>()));
  if (nestInsideTarget && isNested) DoNestInsideTarget(nullptr);
  DragObjectBase::SlideTo(place, by);
}

void DragObject::CheckTargetStateOnIndexChange(GameEventData& data) {
  if (!data.LevelObject || !data.LevelObject->object().IsIn(object()) || data.Index < 0 || !targetDelegate) return;
  Collider* target = ActiveTarget();
  if (!target || targetDelegate->PermitTargetDetection(*this, *target, detectableTargetsByIndex)) return;
  FlushTargets();
  snapped = false;
  FallOff(true);
}

void DragObject::ContactBegin(const Contact& contact) {
  DragObjectBase::ContactBegin(contact);
  bool counts = unfreezeCollisionObjects.empty() || Helpers::Contains(unfreezeCollisionObjects, contact.other);
  if (!unfreezeSnapOnCollision || !counts) return;
  snapped = false;
  if (IsFrozen()) FreezeRigidbody(false, false);
}

// ---- Nesting under a target

void DragObject::DoNestInsideTarget(Collider* target) {
  if (target) {
    if (!nestableTargets.empty() && !Helpers::Contains(nestableTargets, target)) return;
    object().SetParent(&target->object());
    allowOffscreen = true;
    if (!rigidbody) return;
    auto* follower = object().Get<RelativeRigidbody>();
    if (!follower) follower = object().Add<RelativeRigidbody>();
    follower->relativeTo = &target->object();
    follower->position = follower->rotation = true;
    follower->SetRelativeTransforms();  // it may have followed another target until now
    auto* sort = object().Get<SyncSort>();
    if (!sort) sort = object().Add<SyncSort>();
    sort->syncToObject = &target->object();
  } else {
    object().SetParent(originParent);
    ResetAllowOffscreen();
    DestroyAtFrameEnd(object().Get<RelativeRigidbody>());
    DestroyAtFrameEnd(object().Get<SyncSort>());
  }
}

// ---- What it changes of letting go

void DragObject::DropRandomTilt() {
  if (!IsSnapping() && !(disableTiltInTargets && InsideTarget())) DragObjectBase::DropRandomTilt();
}

bool DragObject::TrySortSubrenderer(SpriteRenderer& subrenderer) {
  const DragObject* owner = subrenderer.object().GetInParents<DragObject>();
  if (sortSubrenderersOnlyOnPlaced && (!Placed() || (owner && !owner->Placed()))) return false;
  return DragObjectBase::TrySortSubrenderer(subrenderer);
}

void DragObject::DoCollisionZone() {
  if ((noCollideOnPlaced && Placed()) || (noCollideInTarget && InsideTarget())) SetCollisionLayer("NoCollideOnPlaced");
  else DragObjectBase::DoCollisionZone();
}
