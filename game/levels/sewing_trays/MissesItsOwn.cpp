#include "game/levels/sewing_trays/MissesItsOwn.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/mechanics/storage/Drawer.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(MissesItsOwn)

bool MissesItsOwn::Holds() const {
  const auto isMissing = [](const LevelObject* part) { return !part->Placed(); };
  const auto wasTriedInVain = [](const DragObject* part) { return part->wasInteractedWith && !part->Placed(); };
  return tray && tray->Open() && std::ranges::any_of(parts, isMissing) &&
         std::ranges::any_of(*object().NeedInParents<Draggables>().dragObjects, wasTriedInVain);
}

void MissesItsOwn::Show() {
  for (Answers* handle : handles) handle->Answer();
}
