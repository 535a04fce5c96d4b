// How a drag object snaps onto its best target.
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

void DragObject::Snap(Collider* target, bool mute) {
  if (target && !IsOwnPart(*target)) Snap(target->object().Position().xy(), mute);
}

// With its pivot on the point or, once it has turned, its selection point.
Vec3 DragObject::PlaceOn(Vec3 point) {
  if (!snapObjectToSelectionPoint || !selectionPoint) return point;
  Vec3 toPivot = object().Position() - selectionPoint->Position();
  float scale = renderer && selectionPoint->IsIn(renderer->object()) ? renderer->object().LocalScale().x : 0;
  if (scale != 0) toPivot *= originObjectScale.x / scale;  // it may still be as large as in the hand
  if (!selectionPoint->IsIn(TiltPivotObj())) return point + toPivot;
  const Collider* likeTarget = inheritTargetOrientation ? ActiveTarget() : nullptr;
  float angle = likeTarget ? likeTarget->object().Rotation() : objectRot;
  return point + Vec3(HeadingOf(angle - TiltPivotObj().Rotation()).Turned(toPivot.xy()), toPivot.z);
}

void DragObject::Snap(Vec2 snapTo, bool mute) {
  if (IsSnapping() || isDropping) return;
  if (IsSliding()) SetRigidbodySimulated(true);  // the slide ends here
  TheTweens.CancelAll(object());
  TheTweens.Cancel(pickupRotateTween);  // which may turn the picture alone
  objectPos = PlaceOn(Vec3(snapTo, objectPos.z));
  if (snapOnTarget || snapToEmptyOnDrop) MoveOntoTarget(mute);
  snapRotateTween =
      inheritTargetOrientation && InsideTarget()
          ? TurnLikeTarget(snapSpeed, {.ease = snapEase, .overshoot = snapOvershoot})
          : TheTweens.TurnTo(TiltPivotObj(), objectRot, snapSpeed, {.ease = Ease::OutBack, .overshoot = snapOvershoot});
}

void DragObject::MoveOntoTarget(bool mute) {
  if (!snapSilently && !mute && objectSFX) {
    if (playCollideFXOnSnap) objectSFX->Collide();
    else objectSFX->SnapSound(true, snapSpeed);
  }
  snapped = true;
  isActive = false;
  if (rigidbody && dropType == DropType::Physics) RemoveAngularForces();

  TweenOptions options{.ease = snapEase, .overshoot = snapOvershoot, .onComplete = {this, &DragObject::SnapComplete}};
  if ((nestInsideTarget || trackActiveTarget) && InsideTarget()) {
    options.on = &object();
    options.onStep = {this,
                      [this, start = object().Position(), target = Ref<Collider>(ActiveTarget())](float part, float) {
                        if (!target) return;
                        object().SetPosition(Lerp(start, PlaceOn(target->object().Position()), Clamp01(part)));
                      }};
    snapMoveTween = TheTweens.Value(0, 1, snapSpeed, options);
  } else if (nestInsideTarget) {  // it gets another parent on its way
    snapMoveTween = TheTweens.Move(object(), objectPos, snapSpeed, options);
  } else {  // below its parent, so that it arrives also while its level slides
    const SceneObject* parent = object().Parent();
    snapMoveTween = TheTweens.MoveLocal(object(), parent ? parent->ToLocal(objectPos) : objectPos, snapSpeed, options);
  }
}

// Turns the tilt pivot as the best target is turned, also while that goes on turning.
TweenId DragObject::TurnLikeTarget(float seconds, TweenOptions options) {
  options.on = &object();
  options.onStep = {
      this, [this, start = TiltPivotObj().Rotation(), target = Ref<Collider>(ActiveTarget())](float part, float) {
        if (!target) return;
        float turn = ShorterTurn(start, target->object().Rotation());
        TiltPivotObj().SetRotation(start + turn * Clamp01(part));
      }};
  return TheTweens.Value(0, 1, seconds, options);
}

void DragObject::SnapComplete() {
  if (rigidbody && dropType == DropType::Physics) {
    SetRigidbodySimulated(isBeingHeld || allowReplacement || !Placed());
    FreezeRigidbody(true, false);
  }
  GameEventManager::AddGameEvent<GameEvent_ObjectSnapped>({.LevelObject = this});
}

bool DragObject::SitsOnTarget() {
  const Collider* target = ActiveTarget();
  return target && PlaceOn(target->object().Position()).xy() == object().Position().xy();
}

void DragObject::CancelSnap() {
  if (!snapped) return;
  bool tilts = pickupTiltRandom || pickupAngles.size() > 1 || (pickupAngles.size() == 1 && pickupAngles[0] != 0);
  snapped = SitsOnTarget() && !(isBeingHeld && tilts);
  TheTweens.Cancel(snapMoveTween);
  TheTweens.Cancel(snapRotateTween);
  if (rigidbody && dropType == DropType::Physics) SetRigidbodySimulated(true);
}

// Below another parent a snap would go astray, so it begins anew there.
void DragObject::MoveBelow(SceneObject& parent) {
  const bool isSnapping = IsSnapping();
  if (isSnapping) CancelSnap();
  object().SetParent(&parent);
  if (isSnapping) Snap(ActiveTarget(), true);
}

void DragObject::OnPickup() {
  CancelSnap();
  if (constrainAllOnPlaced && IsFrozen()) ResetRigidbody();
}

bool DragObject::OnDrop() {
  bool snapsAnew = InsideTarget() && !IsSnapping() && SnapsWhenLetGo() && !(snapped && SitsOnTarget()) &&
                   (!matchTargetsSimultaneously || AllTargetsMatched());
  if (snapsAnew) Snap();
  if (Collider* target = ActiveTarget()) {
    if (noCollideInTarget) SetCollisionLayer("NoCollideObject");
    if (constrainAllInTarget) FreezeRigidbody(true, false);
    if (nestInsideTarget && !object().IsIn(target->object())) DoNestInsideTarget(target);
    if (cancelDropInTarget) return false;
  }
  const bool staysThere = snapped && SitsOnTarget() && CanPlace();  // it was only clicked
  return !IsSnapping() && !staysThere && DragObjectBase::OnDrop();  // it moves either way, not both
}
