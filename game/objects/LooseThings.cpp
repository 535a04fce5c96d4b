#include "game/objects/LooseThings.h"

#include "engine/core/SceneObject.h"
#include "game/objects/DragObjectBase.h"

std::vector<DragObjectBase*> LooseThings(const std::vector<Ref<LevelObject>>& objects) {
  std::vector<DragObjectBase*> loose;
  for (LevelObject* object : objects) {
    auto* thing = dynamic_cast<DragObjectBase*>(object);
    if (thing && thing->grabbable && thing->object().IsActive()) loose.push_back(thing);
  }
  return loose;
}
