#include "game/mechanics/peeling/RemovableObject.h"

#include "engine/physics/Physics.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(RemovableObject)

void RemovableObject::Enabled() {
  DragObjectBase::Enabled();
  GameEventManager::ListenToItself<GameEvent_ObjectHeld>(this, &RemovableObject::CheckObjectRemoval);
}

// Where it may still lie.
Rect RemovableObject::Inside() const {
  return (area ? area->WorldBounds() : Helpers::WorldScreenBounds()).Flat().Grown(-removalThreshhold);
}

void RemovableObject::CheckObjectRemoval() {
  if (!Placed() && !Inside().Contains(object().Position().xy())) RemoveObject(WayOut());
}

// How far a thing of that size goes until nothing of it is in view.
static float WayOutOfView(Vec2 at, Vec2 direction, float size) {
  const Rect view = Helpers::WorldScreenBounds().Flat().Grown(size / 2);
  auto way = [](float at, float direction, float min, float max) {
    return direction == 0 ? Physics::kEndless : ((direction > 0 ? max : min) - at) / direction;
  };
  return std::min(way(at.x, direction.x, view.min.x, view.max.x), way(at.y, direction.y, view.min.y, view.max.y));
}

void RemovableObject::RemoveObject(Vec2 direction) {
  const Vec3 at = object().Position();
  const float size = collider ? Length(collider->WorldBounds().Size()) : 0;
  const float usual = std::max(2 * removalThreshhold, 0.1f),
              way = std::max(usual, WayOutOfView(at.xy(), direction, size));
  GameCursor* holder = isBeingHeld ? GameCursor::Input() : nullptr;
  SetPlaced(true);
  isBeingHeld = isActive = false;
  allowOffscreen = true;
  if (collider) collider->SetEnabled(false);
  if (holder) holder->AutoReleaseGrab();
  TheTweens.CancelAll(object());
  auto vanish = [this] { object().SetActive(false); };
  TheTweens.Move(object(), at + Vec3(direction * way), removalSpeed * way / usual,
                 {.ease = Ease::InSine, .onComplete = {this, vanish}});
  if (objectSFX && doPlacedSound) objectSFX->Placed();
}

// As the hand went, but out in any case: along the edge, it turns towards it.
Vec2 RemovableObject::WayOut() const {
  const Rect inside = Inside();
  const Vec2 at = object().Position().xy();
  const Vec2 out = Unit(at - Vec2{Clamp(at.x, inside.min.x, inside.max.x), Clamp(at.y, inside.min.y, inside.max.y)});
  const Vec2 way = Unit(mousePos - prevMousePos);
  return Vec2::Dot(way, out) < 0 ? out : Unit(way + out);
}
