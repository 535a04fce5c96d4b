#include "engine/physics/ColliderTree.h"

#include <box2d/b2_dynamic_tree.h>

struct ColliderTree::Nodes {
  b2DynamicTree tree;
};

static b2AABB ToSolver(const Rect& box) { return {{box.min.x, box.min.y}, {box.max.x, box.max.y}}; }

ColliderTree::ColliderTree() : m_nodes(new Nodes) {}
ColliderTree::~ColliderTree() = default;

int ColliderTree::Add(Collider& collider, const Rect& box) {
  return m_nodes->tree.CreateProxy(ToSolver(box), &collider);
}
void ColliderTree::Move(int place, const Rect& box) { m_nodes->tree.MoveProxy(place, ToSolver(box), {0, 0}); }
void ColliderTree::Remove(int place) { m_nodes->tree.DestroyProxy(place); }

void ColliderTree::VisitAll(const Rect& area, void (*call)(void*, Collider&), void* visitor) const {
  struct {
    const b2DynamicTree& tree;
    void (*call)(void*, Collider&);
    void* visitor;
    bool QueryCallback(int place) const {
      call(visitor, *static_cast<Collider*>(tree.GetUserData(place)));
      return true;
    }
  } forward{m_nodes->tree, call, visitor};
  m_nodes->tree.Query(&forward, ToSolver(area));
}
