#include "game/levels/tin_robots/RobotKeyLockIndex.h"

#include <algorithm>

#include "game/mechanics/storage/ContainableObject.h"

REGISTER_COMPONENT(RobotKeyLockIndex)

void RobotKeyLockIndex::CheckPlaced(LevelObject& placed) {
  if (Robot2Container && std::ranges::any_of(Robot2Container->ContainedObjects(),
                                             [&](const Container::ContainedObject& in) { return in.obj == &placed; }))
    SetIndexOnPlaced::CheckPlaced(placed);
}
