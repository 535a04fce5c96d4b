#pragma once
#include <memory>

#include "engine/maths/Geometry.h"

class Collider;

// Finds the live colliders whose boxes may meet a given one.
class ColliderTree {
 public:
  ColliderTree();
  ~ColliderTree();

  int Add(Collider& collider, const Rect& box);  // its place, for the other calls
  void Move(int place, const Rect& box);
  void Remove(int place);

  template <class Visitor> void Visit(const Rect& area, Visitor&& visit) const {
    auto call = [](void* visitor, Collider& collider) {
      (*static_cast<std::remove_reference_t<Visitor>*>(visitor))(collider);
    };
    VisitAll(area, call, &visit);
  }

 private:
  void VisitAll(const Rect& area, void (*call)(void*, Collider&), void* visitor) const;

  struct Nodes;
  std::unique_ptr<Nodes> m_nodes;
};
