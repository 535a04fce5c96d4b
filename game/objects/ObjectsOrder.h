#pragma once
#include "engine/core/Component.h"
#include "game/objects/OrderState.h"

// An order that objects can stand in. An empty entry accepts any object, one with ObjectSets any member of its sets.
class ObjectsOrder : public Component {
 public:
  using Objects = std::vector<SceneObject*>;  // none where nothing stands

  std::vector<Ref<SceneObject>> objectsOrder;
  bool acceptReverse = false;
  bool acceptWrapped = false;  // it may begin anywhere
  std::vector<Ref<ObjectsOrder>> alternativeOrders;
  SETTINGS(Component, objectsOrder, acceptReverse, acceptWrapped, alternativeOrders)

  ::OrderState OrderState = ::OrderState::Unordered;  // of the last GetOrderState

  SceneObject* FirstObject() const { return objectsOrder.front(); }
  int Size() const { return static_cast<int>(objectsOrder.size()); }
  bool HasObjectAtIndex(int index) const { return index >= 0 && index < Size() && objectsOrder[index]; }
  int ObjectForwardOrderIndex(const SceneObject& obj) const;  // -1 when it is not in the order
  int ObjectReverseOrderIndex(const SceneObject& obj) const;

  // With `ignoreNull` an empty place passes anywhere.
  bool OrderMatches(const Objects& order, bool ignoreNull = false);  // all of it, or of an alternative order
  bool OrderPartiallyMatches(const Objects& objects, bool ignoreNull = false) const;  // its beginning is enough
  ::OrderState GetOrderState(const Objects& order, bool ignoreNull = false);
  virtual bool ObjectsOrderMatch(Objects objects, bool ignoreNull = false) const;
  bool ObjectInOrder(const SceneObject& obj, int index) const;  // it may stand there
  void SortObjectsByWrap(Objects& orderedObjects) const;        // begins them with the order's first

 private:
  bool Accepts(int index, const SceneObject* object, bool ignoreNull) const;

  mutable bool m_isAsked = false;  // ends the round when alternative orders name each other
};
