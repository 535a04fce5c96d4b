#include "game/objects/DynamicSelectionPoint.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "game/input/GameCursor.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(DynamicSelectionPoint)

void DynamicSelectionPoint::Started() {
  m_levelObject = object().GetInParents<LevelObject>();
  m_boundingCollider = object().GetInParents<Collider>();
}

bool DynamicSelectionPoint::MayMove(Vec2 trackedPoint) const {
  if (useTrackingOnly) return true;
  if (!useDynamicSelection || !m_levelObject) return false;
  if (!m_levelObject->allowSelectFromWithin && m_boundingCollider->Contains(trackedPoint)) return false;
  return !m_levelObject->Placed() || m_levelObject->allowSelectPlaced;
}

void DynamicSelectionPoint::Update() {
  const GameCursor* cursor = GameCursor::Input();
  if (!m_boundingCollider || (!customTrackingPoint && !cursor)) return;
  Vec2 tracked = customTrackingPoint ? customTrackingPoint->Position().xy() : cursor->cursorWorldPos;
  if (!MayMove(tracked)) return;
  Vec2 target = m_boundingCollider->ClosestPoint(tracked);
  float offset = boundsOffset / 10;
  if (useOffset) target -= {tracked.x < 0 ? offset : -offset, tracked.y < 0 ? offset : -offset};
  object().SetPosition(MoveTowards(object().Position().xy(), target, moveSpeed * TheClock.frame));
}
