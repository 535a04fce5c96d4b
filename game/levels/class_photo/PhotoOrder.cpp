#include "game/levels/class_photo/PhotoOrder.h"

#include "game/levels/class_photo/PencilRow.h"

REGISTER_COMPONENT(PhotoOrder)

bool PhotoOrder::ObjectsOrderMatch(Objects objects, bool ignoreNull) const {
  if (ObjectsOrder::ObjectsOrderMatch(objects, ignoreNull)) return true;
  PencilRow::Order places;
  for (const SceneObject* object : objects) places.push_back(object ? ObjectForwardOrderIndex(*object) : -1);
  return isBySize && PencilRow::IsPyramid(places);
}
