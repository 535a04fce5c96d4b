#include "game/mechanics/peeling/RemovableObject.h"

#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(RemovableObject)

void RemovableObject::Enabled() {
  DragObjectBase::Enabled();
  GameEventManager::ListenToItself<GameEvent_ObjectHeld>(this, &RemovableObject::CheckObjectRemoval);
}

void RemovableObject::CheckObjectRemoval() {
  if (!Placed() && Helpers::PointIsTooCloseToEdge(object().Position().xy(), removalThreshhold)) RemoveObject();
}

void RemovableObject::RemoveObject() {
  SetPlaced(true);
  isBeingHeld = isActive = false;
  allowOffscreen = true;
  if (collider) collider->SetEnabled(false);
  if (GameCursor* cursor = GameCursor::Input()) cursor->AutoReleaseGrab();
  TheTweens.CancelAll(object());
  const Vec3 to = object().Position() + Vec3(WayOut() * (2 * removalThreshhold));
  auto vanish = [this] { object().SetActive(false); };
  TheTweens.Move(object(), to, removalSpeed, {.ease = Ease::InSine, .onComplete = {this, vanish}});
  if (objectSFX && doPlacedSound) objectSFX->Placed();
}

// As the hand went, but out in any case: along the edge, it turns towards it.
Vec2 RemovableObject::WayOut() const {
  const Rect view = Helpers::WorldScreenBounds().Flat().Grown(-removalThreshhold);
  const Vec2 at = object().Position().xy();
  const Vec2 out = Unit(at - Vec2{Clamp(at.x, view.min.x, view.max.x), Clamp(at.y, view.min.y, view.max.y)});
  const Vec2 way = Unit(mousePos - prevMousePos);
  return Vec2::Dot(way, out) < 0 ? out : Unit(way + out);
}
