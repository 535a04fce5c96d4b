#include "game/levels/last_star/DropLockedStarOnDistance.h"

#include "game/input/GameCursor.h"
#include "game/mechanics/falling/BreakableObject.h"

REGISTER_COMPONENT(DropLockedStarOnDistance)

void DropLockedStarOnDistance::Created() { m_starLockedArea = star->object().LocalPosition().xy(); }

void DropLockedStarOnDistance::PhysicsStep() {
  GameCursor* hand = GameCursor::Input();
  if (!hand || !star->isBeingHeld || star->IsBreakable) return;
  const SceneObject* around = star->object().Parent();
  const Vec2 hangs = around ? around->ToWorld(Vec3(m_starLockedArea)).xy() : m_starLockedArea;
  if (Length(hand->cursorWorldPos - star->offsetPos - hangs) <= allowableArea) return;
  hand->Reset(false);
  star->OnObjectReleased(true);
}
