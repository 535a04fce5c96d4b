#include "game/levels/sewing_trays/MissesItsOwn.h"

#include <algorithm>

#include "game/behaviours/looks/Answers.h"
#include "game/mechanics/storage/Drawer.h"

REGISTER_COMPONENT(MissesItsOwn)

bool MissesItsOwn::IsDue() const {
  const auto isMissing = [](const LevelObject* part) { return !part->Placed(); };
  return tray && tray->Open() && std::ranges::any_of(parts, isMissing) && Beckons::IsDue();
}

void MissesItsOwn::Beckon() {
  Beckons::Beckon();
  for (Answers* handle : handles) handle->Answer();
}
