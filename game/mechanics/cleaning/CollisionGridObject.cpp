#include "game/mechanics/cleaning/CollisionGridObject.h"

#include <cmath>

#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/RunningLevel.h"

REGISTER_COMPONENT(CollisionGridObject)

SpriteRenderer* ICollisionGrid::SpriteRenderer() const {
  return CollisionGridObj()->CollisionObject->Get<::SpriteRenderer>();
}

void CollisionGridObject::Created() {
  if (!CollisionObject) CollisionObject = &object();
}

void CollisionGridObject::Enabled() {
  GameEventManager::ListenToItself<GameEvent_CollisionGridObjectChange>(
      this, &CollisionGridObject::OnChangeCollisionGridObject);
}

void CollisionGridObject::OnChangeCollisionGridObject(GameEventData& data) {
  if (data.SceneObject) CollisionObject = data.SceneObject;
}

bool CollisionGridObject::Active() const {
  const GameManager* game = GameManager::Instance();
  return m_active && RunningLevel::IsInteractable() && !(game && game->IsTransitioning);
}

std::set<CollisionGridObject::Cell> CollisionGridObject::LiveCells() const {
  std::set<Cell> cells;
  const Collider* collider = CollisionObject ? CollisionObject->Get<Collider>() : nullptr;
  if (!collider) return cells;
  const Rect area = collider->WorldBounds().Flat();
  auto cellAt = [this](float at) { return static_cast<int>(std::floor(at / CollisionGridCellSize)); };
  auto middleOf = [this](int cell) { return (static_cast<float>(cell) + 0.5f) * CollisionGridCellSize; };
  for (int y = cellAt(area.min.y); y <= cellAt(area.max.y); ++y)
    for (int x = cellAt(area.min.x); x <= cellAt(area.max.x); ++x)
      if (collider->Contains({middleOf(x), middleOf(y)})) cells.emplace(x, y);
  return cells;
}

float CollisionGridObject::EvaluateOverlaps(const std::vector<const CollisionGridObject*>& others) const {
  if (!Active()) return 0;
  const std::set<Cell> own = LiveCells();
  if (own.empty()) return 0;
  std::set<Cell> bare = own;
  for (const CollisionGridObject* other : others)
    if (other->Active())
      for (const Cell& cell : other->LiveCells()) bare.erase(cell);
  return 1 - static_cast<float>(bare.size()) / static_cast<float>(own.size());
}
