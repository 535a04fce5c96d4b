// What a drag object does when it is let go, and the ways in which others move it.
#include "engine/core/Clock.h"
#include "engine/core/Waits.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Framing.h"
#include "game/mechanics/storage/Container.h"
#include "game/objects/DragObjectBase.h"

void DragObjectBase::DropObject(bool doDropSfx) {
  if (isDropping) return;
  for (TweenId tween : {pickupRotateTween, pickupLiftTween, pickupScaleTween}) TheTweens.Cancel(tween);
  if (!collider) collider = object().Get<Collider>();
  GameEventManager::AddGameEvent<GameEvent_ObjectDropped>({.LevelObject = this});
  bool proceeds = OnDrop();
  if (!Placed() && (dropTiltRandom || removeTilt)) DropRandomTilt();
  if (maskInsideAreas) SetMaskVisibility();
  if (SendBackOnDrop) SetSortOrderAndZDepth(0);
  if (!noCollideZones.empty() || !orientationZones.empty()) DetectZones();
  if (preventObjOverlap) {
    if (!Placed() && !m_movingAwayFromOverlap.IsRunning() && !GetObjectOverlaps().empty())
      m_movingAwayFromOverlap = MoveAwayFromOverlap(LayerMask::Of({"Object"}));
  } else if (attemptFitInSmallSpace && !Placed()) {
    AttemptToFit(GetBackgroundColliderOverlaps());
  }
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
  } else if (!TheTweens.IsRunning(dropTween)) {
    DoDropTweens();
  }
  if (doDropSfx && objectSFX) objectSFX->Dropped();
  isActive = false;
  OnLateDrop();
}

void DragObjectBase::DropRandomTilt() {
  dropRotateTween =
      RotateObject(TiltPivotObj(), objectRot + (dropTiltRandom ? RandomTilt() : 0), dropTiltSpeed, Ease::Linear);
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
  TheTweens.Cancel(dropTween);
  TheTweens.Cancel(m_swayTween);
  DropCompleted();
}

// ---- Falling, floating and bouncing

bool DragObjectBase::IsRendererDropType() const {
  return liftAmount > 0 && renderer && &renderer->object() != &object();
}

SceneObject& DragObjectBase::DroppedObj() const { return IsRendererDropType() ? renderer->object() : object(); }

// Straight down, however its parent is turned, and to the same place in its level, though that may slide meanwhile.
TweenId DragObjectBase::FallTo(SceneObject& dropped, float height, float seconds, TweenOptions options) {
  const LevelInterface* level = LevelInterface::Active();
  SceneObject* ground = level ? level->LevelTransform() : nullptr;
  if (!ground || !dropped.IsIn(*ground)) return TheTweens.MoveY(dropped, height, seconds, std::move(options));
  const Vec3 from = ground->ToLocal(dropped.Position());
  const Vec3 to = ground->ToLocal({dropped.Position().x, height, dropped.Position().z});
  auto fall = [falling = Ref(&dropped), ground = Ref(ground), tell = options.onStep](float y, float part) {
    if (!falling || !ground) return;
    const Vec3 now = ground->ToLocal(falling->Position());
    falling->SetPosition(ground->ToWorld({now.x, y, now.z}));
    tell(y, part);
  };
  options.onStep = {this, fall};
  options.on = &dropped;
  return TheTweens.Value(from.y, to.y, seconds, std::move(options));
}

void DragObjectBase::DoDropTweens() {
  SceneObject& dropped = DroppedObj();
  TweenOptions options;
  options.onStep = {
      this, [this](float, float) { GameEventManager::AddGameEvent<GameEvent_ObjectDropping>({.LevelObject = this}); }};
  options.onComplete = {this, &DragObjectBase::DropCompleted};
  if (dropType == DropType::None) return DropCompleted();
  isDropping = true;
  if (dropType == DropType::Fall) {
    options.ease = fallEaseType;
    float height = collider ? collider->WorldBounds().Size().y : 0;
    dropTween = FallTo(dropped, object().Position().y - Helpers::worldSize().y - height, dropSpeed, options);
  } else if (dropType == DropType::Float) {
    options.ease = Ease::InSine;
    options.onComplete = {this, [this] {
                            TheTweens.CancelAll(DroppedObj());
                            object().SetActive(false);
                            DropCompleted();
                          }};
    dropTween = FallTo(dropped, -10, dropSpeed, options);
    FloatXPos(dropped);
    FloatRotation(dropped);
  } else {
    m_readyToCollide = true;  // a physics drop ends with its next contact
    if (dropType == DropType::Bounce) Bounce(dropped, options);
  }
}

void DragObjectBase::FloatXPos(SceneObject& floatingObj) {
  float to = object().Position().x + TheRandom.Float(-floatVariation, floatVariation);
  m_swayTween = TheTweens.MoveX(floatingObj, to, floatSpeed,
                                {.ease = Ease::InOutSine, .onComplete = {this, [this] { FloatXPos(DroppedObj()); }}});
}

void DragObjectBase::FloatRotation(SceneObject& floatingObj) {
  RotateObject(floatingObj, TheRandom.Float(-90, 90), floatSpeed, Ease::InOutCubic, {this, [this](DragObjectBase&) {
                                                                                       if (isDropping)
                                                                                         FloatRotation(object());
                                                                                     }});
}

// How far its collider reaches below its position once the bounce has straightened it.
float DragObjectBase::LandingDepth() const {
  Vec2 at = object().Position().xy();
  Heading turn = HeadingOf(persistTilt ? 0 : originObjectRot - object().Rotation());
  Affine straightened{turn.Turned({1, 0}), turn.Turned({0, 1}), at - turn.Turned(at)};
  float depth = -Physics::kEndless;
  for (const Hull& part : collider->WorldShape()) depth = std::max(depth, at.y - part.Placed(straightened).Box().min.y);
  return depth;
}

float DragObjectBase::LandingHeight() const {
  if (!collider) return initialObjectPos.y;
  const auto* container = object().GetInParents<Container>();
  for (const RayHit& hit : Physics::Get().Ray(collider->WorldBounds().centre.xy(), {0, -1}, Physics::kEndless,
                                              LayerMask::Of({"Surface"}), collider)) {
    bool isInSameContainer = container && hit.collider->object().GetInParents<Container>() == container;
    if (isInSameContainer || Physics::Get().IsIgnored(*collider, *hit.collider)) continue;
    float landing = hit.point.y + LandingDepth() + (IsRendererDropType() ? originRendererPos.y : 0);
    // A surface that lets things through is seen from above: what is over it lies on it already.
    return hit.collider->IsTrigger() ? std::min(landing, DroppedObj().Position().y) : landing;
  }
  return initialObjectPos.y;
}

void DragObjectBase::Bounce(SceneObject& dropped, TweenOptions options) {
  float landing = LandingHeight();
  float seconds = normalizeDrop ? std::sqrt(std::max(0.1f, object().Position().y - landing)) / dropSpeed : dropSpeed;
  options.ease = Ease::OutBounce;
  options.overshoot = bounceAmount;
  options.onStep = {this, [this, lastY = dropped.Position().y](float, float) mutable {
                      GameEventManager::AddGameEvent<GameEvent_ObjectDropping>({.LevelObject = this});
                      float y = DroppedObj().Position().y;
                      if (y > lastY && m_readyToCollide) {  // it has touched the ground
                        if (objectSFX) objectSFX->Collide();
                        m_readyToCollide = false;
                      }
                      lastY = y;
                    }};
  dropTween = FallTo(dropped, landing, seconds, options);
  if (persistTilt) return;
  TheTweens.Cancel(dropRotateTween);
  dropRotateTween = TheTweens.TurnTo(dropped, originObjectRot, dropTiltSpeed);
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
std::vector<Collider*> DragObjectBase::GetBackgroundColliderOverlaps() const {
  return GetOverlaps(LayerMask::Of({"Background"}));
}

Vec2 DragObjectBase::GetOverlapsAwayVector(const std::vector<Collider*>& overlaps) const {
  Vec2 middle;
  for (Collider* overlap : overlaps) middle += overlap->WorldBounds().centre.xy() * (1.0f / overlaps.size());
  Vec2 away = Unit(collider->WorldBounds().centre.xy() - middle);
  if (lockAxis == DragAxis::X) away.y = 0;
  if (lockAxis == DragAxis::Y) away.x = 0;
  return Unit(away);
}

Routine DragObjectBase::MoveAwayFromOverlap(LayerMask layerMask) {
  struct SimulatedAtTheEnd {  // also when this is cut short
    Ref<Rigidbody> body;
    ~SimulatedAtTheEnd() {
      if (body) body->SetSimulated(true);
    }
  } atTheEnd{rigidbody};
  float amount = 0;
  for (std::vector<Collider*> overlaps = GetOverlaps(layerMask); !overlaps.empty(); overlaps = GetOverlaps(layerMask)) {
    amount += TheClock.frame * dropSpeed;
    Vec2 away = GetOverlapsAwayVector(overlaps);
    if (Same(away, {}) || isBeingHeld) break;
    if (rigidbody) rigidbody->SetSimulated(false);
    object().SetPosition(object().Position() + Vec3(away * amount));
    co_await NextFrame();
  }
}

// Dropped between walls it needs room for its size, upright or lying.
void DragObjectBase::AttemptToFit(std::vector<Collider*> overlaps) {
  std::erase_if(overlaps, [](Collider* overlap) { return overlap->object().tag == "Object"; });
  if (overlaps.size() < 3) return;
  Rect room{{-1e9f, -1e9f}, {1e9f, 1e9f}};
  for (Collider* overlap : overlaps) room = Common(room, overlap->WorldBounds().Flat());
  Vec2 free{std::abs(room.Size().x), std::abs(room.Size().y)}, size = collider->WorldBounds().Size().xy();
  if ((free.x > size.x && free.y > size.y) || (free.y > size.x && free.x > size.y)) return;
  if (returnToPickupPosOnFailure) {
    const bool tookInput = TakesInput();
    SetInteractable(false);
    TheTweens.TurnTo(object(), initialObjectRot, fitFailureReturnSpeed, {.ease = Ease::OutCubic});
    MoveObjectToPosition(initialObjectPos, fitFailureReturnSpeed, Ease::OutCubic);
    // Not at the movement's own end, which never comes when something catches it on its way.
    TheTweens.Call(fitFailureReturnSpeed, {this, [this, tookInput] { SetInteractable(tookInput); }});
  } else {
    TheTweens.Call(noCollideZoneTimeout, {this, [this] {
                                            if (rigidbody) rigidbody->SetConstraints(FreezeRotation);
                                          }});
  }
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
                                {.ease = Ease::Shake, .delay = 0.2f * TheRandom.Float(0, 0.5f), .repeats = true});
}
