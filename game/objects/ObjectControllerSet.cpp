#include "game/objects/ObjectControllerSet.h"

#include <algorithm>

#include "engine/core/Log.h"

REGISTER_COMPONENT(ObjectControllerSet)

void ObjectControllerSet::Started() {
  for (const ControllerSet& set : sets)
    if (std::find(set.controllers.begin(), set.controllers.end(), nullptr) != set.controllers.end())
      LogError("A ControllerSet in the ObjectControllerSet component on the Level is null.");
}
