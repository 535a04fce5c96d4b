#include "game/levels/sewing_trays/MissesItsOwn.h"

#include <algorithm>

#include "game/answers/Answers.h"
#include "game/mechanics/storage/Drawer.h"

REGISTER_COMPONENT(MissesItsOwn)

bool MissesItsOwn::Holds() const {
  const auto isMissing = [](const LevelObject* part) { return !part->Placed(); };
  return tray && tray->Open() && std::ranges::any_of(parts, isMissing);
}

void MissesItsOwn::Show() {
  for (Answers* handle : handles) handle->Answer();
}
