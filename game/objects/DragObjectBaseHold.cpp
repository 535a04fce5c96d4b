// How a drag object is picked up and carried.
#include "engine/core/Clock.h"
#include "engine/core/Waits.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/behaviours/bodies/PhysicsSurfaceTopdown.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/interludes/cat/CatGrab.h"
#include "game/objects/DragObjectBase.h"

void DragObjectBase::ObjectClicked(GameEventData& details) {
  OnObjectClicked(details.LevelObject.As<DragObjectBase>(), true);
}

void DragObjectBase::ObjectReleased(GameEventData& details) {
  if (details.LevelObject == this) OnObjectReleased(true);
}

// The cat's paw comes down on it: the player lets go.
void DragObjectBase::CatInteraction(GameEventData& details) {
  const auto* grab = details.CatEvent.As<CatGrab>();
  if (!isBeingHeld || !grab || !grab->grabSurface || !grab->currentLevel) return;
  const Collider* surface = grab->grabSurface->surface;
  if (surface && &surface->object() == &object() && Helpers::Contains(grab->currentLevel->allLevelObjects(), this))
    GameEventManager::AddGameEvent<GameEvent_ObjectClickReleased>({.LevelObject = this});
}

void DragObjectBase::OnObjectClicked(DragObjectBase* dragObj, bool doPickupSfx) {
  if (dragObj != this || isBeingHeld) return;
  DetectZones();
  SetInitialTransforms();
  SetCollisionLayer(PickupLayer);
  isBeingHeld = isActive = wasInteractedWith = true;
  SetPlaced(false);
  PickupObject(false);
  if (doPickupSfx && objectSFX) objectSFX->PickedUp();
}

void DragObjectBase::SetInitialTransforms() {
  if (const GameCursor* cursor = GameCursor::Input()) mousePos = cursor->cursorWorldPos;
  initialMousePos = mousePos;
  initialObjectPos = object().Position();
  initialObjectRot = object().Rotation();
  if (selectionPoint) initialMousePos += (selectionPoint->Position() - object().Position()).xy();
  offsetPos = mousePos - initialObjectPos.xy();
  m_lift = 0;
  if (pickupAngles.empty() || InsideOrientationZone()) return;
  objectRot = GetPickupAngle();
  pickupAngleIndex = (pickupAngleIndex + 1) % static_cast<int>(pickupAngles.size());
}

void DragObjectBase::PickupObject(bool bypassEvent) {
  TheTweens.CancelAll(object());
  m_drop.CancelTurn();  // which may be of the picture only
  if (isDropping) CancelDrop();
  isActive = true;
  OnPickup();
  if (const GameCursor* cursor = GameCursor::Input()) SetSortOrderAndZDepth(cursor->layerIndex());
  if (!bypassEvent) GameEventManager::AddGameEvent<GameEvent_ObjectPickedUp>({.LevelObject = this});
  if (maskInsideAreas) SetMaskVisibility();
  PickupRotation(false);

  if (renderer && pickupGrowScale > 0 && renderer->object().LocalScale() == originObjectScale)
    pickupScaleTween = TheTweens.Scale(renderer->object(), originObjectScale * (1 + pickupGrowScale), 0.01f);
  if (renderer && liftAmount > 0 && lockAxis == DragAxis::X) {
    pickupLiftTween = TheTweens.MoveLocalY(renderer->object(), originRendererPos.y + liftAmount, liftSpeed);
  } else if (liftAmount > 0) {  // once, however often it is picked up anew within one grab
    auto lift = [this](float height, float) { offsetPos.y += std::exchange(m_lift, height) - height; };
    pickupLiftTween = TheTweens.Value(m_lift, liftAmount, liftSpeed, {.onStep = {this, lift}, .on = &object()});
  }
  dropType = initialDropType;
  if (IsFrozen()) FreezeRigidbody(false, false);
  OnLatePickup();
}

// ---- Turning as the hand takes it

float DragObjectBase::RandomTilt() { return Extensions::CarelessAngle(TheRandom); }

float DragObjectBase::GetPickupAngle() const {
  if (pickupAngles.empty()) return objectRot;
  if (!pickupToNearestAngle) return pickupAngles[pickupAngleIndex % pickupAngles.size()];
  auto distance = [now = object().Rotation()](float angle) { return std::abs(angle - now); };
  return *std::min_element(pickupAngles.begin(), pickupAngles.end(),
                           [&](float a, float b) { return distance(a) < distance(b); });
}

void DragObjectBase::PickupRotation(bool cancelRandomTilt) {
  TheTweens.Cancel(pickupRotateTween);
  if (pickupAngles.empty() || pickupTiltSpeed <= 0) return;
  bool tilts = (pickupTiltRandom || applyRandomTiltOnOrient) && !cancelRandomTilt;
  float angle = objectRot + (tilts ? RandomTilt() : 0);
  auto step = [this](float, float) {
    bool slipsAway = collider && !collider->ShapeContains(mousePos);
    if (isBeingHeld && placeInHand && slipsAway && !m_placingInHand.IsRunning()) m_placingInHand = PlaceInHand();
  };
  pickupRotateTween =
      TheTweens.TurnTo(TiltPivotObj(), angle, pickupTiltSpeed, {.ease = Ease::OutBack, .onStep = {this, step}});
}

static float SmoothStep(float t) {
  t = Clamp01(t);
  return t * t * (3 - 2 * t);
}

Routine DragObjectBase::PlaceInHand() {
  constexpr float speed = 5;  // a second
  const Vec2 start = offsetPos;
  for (float t = 0; t < 1 && isBeingHeld;) {
    t = std::min(t + TheClock.frame * speed, 1.0f);
    offsetPos = Lerp(start, pickupOffset, SmoothStep(SmoothStep(t)));
    co_await NextFrame();
  }
}

// ---- Following the hand

void DragObjectBase::UpdateObjectPosition() {
  Vec3 now = object().Position();
  if (lockAxis == DragAxis::X) objectPos = {mousePos.x - offsetPos.x, now.y, now.z};
  else objectPos = useGrabOffset ? Vec3(mousePos - offsetPos, now.z) : now;
  objectPos = WithinBounds(objectPos);
  if (!(objectPos.xy() == now.xy())) GameEventManager::AddGameEvent<GameEvent_ObjectPositioned>({.LevelObject = this});
}

Vec3 DragObjectBase::WithinBounds(Vec3 place) const {
  if (!dragBounds && !constrainBoundsOnscreen) return place;
  const Rect bounds = GetDragBounds();
  return {Clamp(place.x, bounds.min.x, bounds.max.x), Clamp(place.y, bounds.min.y, bounds.max.y), place.z};
}

Rect DragObjectBase::GetDragBounds() const {
  Rect own;  // what must stay inside, seen from its position
  if (dragBoundConfinement == BoundsConfinementType::Collider && collider) {
    Rect shape = collider->WorldBounds().Flat();
    Vec2 position = object().Position().xy();
    own = {shape.min - position, shape.max - position};
  }
  bool isBoundByArea = dragBounds && dragBounds->IsEnabled();
  Rect area = isBoundByArea ? dragBounds->WorldBounds().Flat() : Helpers::WorldScreenBounds().Flat();
  return isBoundByArea || constrainBoundsOnscreen ? Rect{area.min - own.min, area.max - own.max} : area;
}

void DragObjectBase::MoveToCursor() {
  Vec3 now = object().Position(), to = objectPos;
  if (lockAxis == DragAxis::Fixed) to = now;
  else if (lockAxis == DragAxis::Y) to.x = now.x;
  else if (lockAxis == DragAxis::X) to.y = now.y;
  bool pushesItsWay = rigidbody && rigidbody->IsSimulated() && rigidbody->BodyType() != BodyType::Static;
  if (!pushesItsWay || overrideRigidbodyMovement) return object().SetPosition(to);
  rigidbody->MovePosition(to.xy());
  rigidbody->SetAngularVelocity(0);
  rigidbody->SetVelocity({});
}

void DragObjectBase::SetDragBounds(Collider* bounds) { dragBounds = bounds; }

// ---- Letting go

void DragObjectBase::OnObjectReleased(bool doDropSfx) {
  if (!isBeingHeld) return;
  isBeingHeld = false;
  ResetCollisionLayer();
  DropObject(doDropSfx);
}

void DragObjectBase::SetInteractable(bool interactable) {
  bool goesOff = TakesInput() && !interactable;
  LevelObject::SetInteractable(interactable);
  if (goesOff && isBeingHeld) DropObject(false);
}
