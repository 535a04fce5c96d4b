#pragma once
#include <set>

#include "engine/core/Component.h"
#include "game/events/GameEvents.h"

class CollisionGridObject;
class SpriteRenderer;

// What can lie on a mark: the cloth that wipes it away, or a thing that keeps it from that. Its grid tells how much of
// the mark it covers, and its picture whether it lies above.
class ICollisionGrid {
 public:
  virtual ~ICollisionGrid() = default;
  virtual const CollisionGridObject* CollisionGridObj() const = 0;
  ::SpriteRenderer* SpriteRenderer() const;
};

struct GameEvent_CollisionGridObjectChange : GameEventAbout<&GameEventData::CollisionGrid> {
};  // SceneObject: the new one

// The squares that a thing covers, of a grid that lies fixed in the world. So it shows how much of it is under others.
// Whatever else has one, such as a vase, keeps marks from being wiped away.
class CollisionGridObject : public Component, public ICollisionGrid {
 public:
  using Cell = std::pair<int, int>;

  Ref<SceneObject> CollisionObject;    // whose collider covers them; its own when left empty
  float CollisionGridCellSize = 0.5f;  // units; the same for all that are compared
  bool m_active = true;                // off: it covers nothing, and is under nothing
  SETTINGS(Component, CollisionObject, CollisionGridCellSize, m_active)

  const CollisionGridObject* CollisionGridObj() const override { return this; }
  bool Active() const;  // and it is in a level that takes input
  void SetActive(bool active) { m_active = active; }

  std::set<Cell> LiveCells() const;                                                     // whose middle lies on it now
  float EvaluateOverlaps(const std::vector<const CollisionGridObject*>& others) const;  // the part that they cover

 protected:
  void Created() override;
  void Enabled() override;

 private:
  void OnChangeCollisionGridObject(GameEventData& data);
};
