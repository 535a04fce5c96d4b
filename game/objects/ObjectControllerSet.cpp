#include "game/objects/ObjectControllerSet.h"

#include "engine/core/Log.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(ObjectControllerSet)

void ObjectControllerSet::Started() {
  for (const ControllerSet& set : sets)
    if (Helpers::Contains(set.controllers, nullptr))
      LogError("A ControllerSet in the ObjectControllerSet component on the Level is null.");
}
