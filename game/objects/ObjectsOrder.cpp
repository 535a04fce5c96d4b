#include "game/objects/ObjectsOrder.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/helpers/Lists.h"
#include "game/objects/ObjectSets.h"

REGISTER_COMPONENT(ObjectsOrder)

static ObjectsOrder::Objects Reversed(ObjectsOrder::Objects objects) {
  std::reverse(objects.begin(), objects.end());
  return objects;
}

void ObjectsOrder::SortObjectsByWrap(Objects& orderedObjects) const {
  auto first = std::find(orderedObjects.begin(), orderedObjects.end(), FirstObject());
  if (first != orderedObjects.end()) std::rotate(orderedObjects.begin(), first, orderedObjects.end());
}

bool ObjectsOrder::Accepts(int index, const SceneObject* object, bool ignoreNull) const {
  const SceneObject* expected = objectsOrder[index];
  if (!expected || (ignoreNull && !object)) return true;
  const ObjectSets* sets = expected->Get<ObjectSets>();
  return sets ? object && sets->ObjectIsInASet(*object) : object == expected;
}

bool ObjectsOrder::ObjectsOrderMatch(Objects objects, bool ignoreNull) const {
  if (static_cast<int>(objects.size()) > Size()) return false;
  if (acceptWrapped && !objects.empty()) SortObjectsByWrap(objects);
  for (int i = 0; i < static_cast<int>(objects.size()); ++i)
    if (!Accepts(i, objects[i], ignoreNull)) return false;
  return true;
}

OrderState ObjectsOrder::GetOrderState(const Objects& order, bool ignoreNull) {
  if (ObjectsOrderMatch(order, ignoreNull)) OrderState = ::OrderState::Ordered;
  else if (acceptReverse && ObjectsOrderMatch(Reversed(order), ignoreNull)) OrderState = ::OrderState::ReverseOrdered;
  else OrderState = ::OrderState::Unordered;
  return OrderState;
}

bool ObjectsOrder::OrderMatches(const Objects& order, bool ignoreNull) {
  if (m_isAsked || static_cast<int>(order.size()) != Size()) return false;
  if (GetOrderState(order, ignoreNull) != ::OrderState::Unordered) return true;
  m_isAsked = true;
  bool matches = std::any_of(alternativeOrders.begin(), alternativeOrders.end(), [&](ObjectsOrder* alternative) {
    return alternative && alternative->OrderMatches(order, ignoreNull);
  });
  m_isAsked = false;
  return matches;
}

bool ObjectsOrder::OrderPartiallyMatches(const Objects& objects, bool ignoreNull) const {
  return ObjectsOrderMatch(objects, ignoreNull) || (acceptReverse && ObjectsOrderMatch(Reversed(objects), ignoreNull));
}

int ObjectsOrder::ObjectForwardOrderIndex(const SceneObject& obj) const { return Helpers::IndexOf(objectsOrder, &obj); }

int ObjectsOrder::ObjectReverseOrderIndex(const SceneObject& obj) const {
  int index = ObjectForwardOrderIndex(obj);
  return index < 0 ? -1 : Size() - 1 - index;
}

bool ObjectsOrder::ObjectInOrder(const SceneObject& obj, int index) const {
  if (m_isAsked || index < 0 || index >= Size()) return false;
  if (objectsOrder[index] == &obj || (acceptReverse && objectsOrder[Size() - 1 - index] == &obj)) return true;
  m_isAsked = true;
  bool isInOne = std::any_of(alternativeOrders.begin(), alternativeOrders.end(), [&](ObjectsOrder* alternative) {
    return alternative && alternative->ObjectInOrder(obj, index);
  });
  m_isAsked = false;
  return isInOne;
}
