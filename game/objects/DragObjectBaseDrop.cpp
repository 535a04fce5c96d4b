// What a drag object does when it is let go, and the ways in which others move it.
#include "engine/core/Log.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/objects/DragObjectBase.h"

void DragObjectBase::DropObject(bool doDropSfx) {
  if (isDropping) return;
  for (TweenId tween : {pickupRotateTween, pickupLiftTween, pickupScaleTween}) TheTweens.Cancel(tween);
  if (!collider) collider = object().Get<Collider>();
  GameEventManager::AddGameEvent<GameEvent_ObjectDropped>({.LevelObject = this});
  bool proceeds = !IsSliding() && OnDrop();
  if (!Placed() && (dropTiltRandom || removeTilt)) DropRandomTilt();
  if (maskInsideAreas) SetMaskVisibility();
  if (SendBackOnDrop) SetSortOrderAndZDepth(0);
  if (!noCollideZones.empty() || !orientationZones.empty()) DetectZones();
  m_care.FindRoom();
  if (freezeRotationOnDrop && rigidbody) FreezeRigidbody(true, true);
  if (renderer) {
    SceneObject& picture = renderer->object();
    picture.SetLocalScale(originObjectScale);
    Vec3 place = picture.LocalPosition();
    if (&picture != &object() && liftAmount != 0 && dropType == DropType::None)
      picture.SetLocalPosition({place.x, originRendererPos.y, place.z});
  }
  if (!proceeds || (DoCancelDrop() && Placed())) {
    if (dropType != DropType::None) CancelDrop();
    else DropCompleted();
  } else if (!m_drop.IsRunning()) {
    DoDropTweens();
  }
  const bool touchesSomething = dropType == DropType::Bounce || dropType == DropType::Physics;
  if (doDropSfx && objectSFX) objectSFX->Dropped(isDropping && touchesSomething && !m_drop.IsStuck());
  isActive = false;
  OnLateDrop();
}

void DragObjectBase::DropRandomTilt() { m_drop.Turn(TiltPivotObj(), objectRot + (dropTiltRandom ? RandomTilt() : 0)); }

void DragObjectBase::DoDropTweens() {
  if (dropType == DropType::None) return DropCompleted();
  isDropping = true;
  if (dropType == DropType::Bounce || dropType == DropType::Physics) m_readyToCollide = true;
  m_drop.Begin();
}

void DragObjectBase::DropCompleted() {
  isDropping = false;
  m_readyToCollide = true;
  OnDropComplete();
  GameEventManager::AddGameEvent<GameEvent_ObjectDropComplete>({.LevelObject = this});
}

// Ends the movement of a drop, and a float's sway with it, but lets it finish its turn.
void DragObjectBase::CancelDrop() {
  if (rigidbody) FreezeRigidbody(true, false);
  else dropType = DropType::None;
  m_drop.Cancel();
  DropCompleted();
}

// ---- Getting out of others

std::vector<Collider*> DragObjectBase::GetOverlaps(LayerMask layerMask) const {
  std::vector<Collider*> overlaps =
      collider ? Physics::Get().Overlapping(*collider, layerMask) : std::vector<Collider*>();
  std::erase_if(overlaps, [this](Collider* other) {
    if (excludeChildrenFromOverlap && other->object().IsIn(object())) return true;
    const auto* group = other->object().GetInParents<SortingGroup>();
    return overlapsSortingGroup && (!group || group->sortingOrder != overlapsSortingGroup->sortingOrder);
  });
  return overlaps;
}

std::vector<Collider*> DragObjectBase::GetObjectOverlaps() const {
  return GetOverlaps(LayerMask::Of({"Object", "NoCollideObject"}));
}

// ---- Movements for the mechanics

TweenId DragObjectBase::RotateObject(SceneObject& rotateObj, float rotateTo, float rotateSpeed, Ease ease,
                                     Callback<DragObjectBase&> onObjectRotated) {
  return TheTweens.TurnTo(rotateObj, rotateTo, rotateSpeed,
                          {.ease = ease, .onComplete = {this, [this, onObjectRotated] { onObjectRotated(*this); }}});
}

void DragObjectBase::MoveObjectToPosition(Vec3 moveTo, float moveSpeed, Ease ease, bool moveRenderer,
                                          Callback<DragObjectBase&> onObjectPositioned, DragAxis moveAxis) {
  TheTweens.Cancel(moveToTween);
  if (isBeingHeld) return;
  SceneObject& moved = moveRenderer && renderer ? renderer->object() : object();
  TweenOptions options{.ease = ease, .onComplete = {this, [this, onObjectPositioned] { onObjectPositioned(*this); }}};
  if (moveAxis == DragAxis::X || lockAxis == DragAxis::X)
    moveToTween = TheTweens.MoveX(moved, moveTo.x, moveSpeed, options);
  else if (moveAxis == DragAxis::Y || lockAxis == DragAxis::Y)
    moveToTween = TheTweens.MoveY(moved, moveTo.y, moveSpeed, options);
  else moveToTween = TheTweens.Move(moved, moveTo, moveSpeed, options);
}

void DragObjectBase::SlideTo(Vec3 place, Caller by) {
  constexpr float shortest = 0.25f, perUnit = 0.02f;  // seconds
  LogInfo(object().name + " is sent elsewhere by " + by.function_name());
  SetRigidbodySimulated(false);  // it pushes nothing on its way
  place = WithinBounds(place);   // where something smaller may have lain
  const float seconds = shortest + perUnit * Length(place.xy() - object().Position().xy());
  if (!orientationZones.empty()) TheTweens.TurnTo(object(), originObjectRot, seconds);  // it has left them
  m_slideTween = TheTweens.Move(object(), place, seconds,
                                {.ease = Ease::InOutSine, .onComplete = {this, [this] { FallOff(true); }}});
  if (isDropping) CancelDrop();  // only now, or whoever hears of it takes it for at rest here
}

void DragObjectBase::SlideInFrontTo(Vec3 place, Caller by) {
  if (renderer && !DontModifySortingOrder) {
    const int order = GameCursor::Input()->NextLayerIndex();
    Helpers::SetRendererSortOrder(*renderer, order, initialSortingLayer, true);
    SetDependentRenderersSort(order, initialSortingLayer);
    place.z = static_cast<float>(-order);
  }
  SlideTo(place, by);
}

void DragObjectBase::SlideOutOf(const Collider& area, Caller by) {
  const bool wasElsewhere = wasInteractedWith && !area.Contains(initialObjectPos.xy());
  SlideTo(wasElsewhere ? initialObjectPos : originObjectPos, by);
}

void DragObjectBase::FallOff(bool doDropSfx) {
  dropType = initialDropType;
  ResetCollisionLayer();
  FreezeRigidbody(false, false);
  if (rigidbody && collider) collider->SetEnabled(rigidbody->IsSimulated());
  DropObject(doDropSfx);
}

void DragObjectBase::ShakeObject(bool doShake) {
  if (!doShake) {
    TheTweens.Cancel(shakeTween);
    TheTweens.TurnTo(object(), objectRot, dropTiltSpeed);
  } else if (!TheTweens.IsRunning(shakeTween)) {
    if (std::abs(ShorterTurn(object().Rotation(), objectRot)) <= 0.01f) return StartShaking();
    shakeTween =
        TheTweens.TurnTo(object(), objectRot, dropTiltSpeed, {.onComplete = {this, &DragObjectBase::StartShaking}});
  }
}

void DragObjectBase::StartShaking() {
  shakeTween = TheTweens.TurnBy(object(), -0.5f, 0.2f,
                                {.ease = Ease::Shake, .delay = 0.2f * TheWhim.Float(0, 0.5f), .repeats = true});
}
