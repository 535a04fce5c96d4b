#include "game/levels/supper_tray/DLC1BalancedMealAchievementChecker.h"

#include <algorithm>

#include "game/helpers/Lists.h"
#include "game/mechanics/storage/DrawerController.h"

REGISTER_COMPONENT(DLC1BalancedMealAchievementChecker)

bool DLC1BalancedMealAchievementChecker::IsDone(const GameEventData&) {
  const auto* drawers = LevelTree().GetInChildren<DrawerController>();
  return std::ranges::any_of(drawers->Drawers, [&](const Drawer* tray) {
    if (!Helpers::Contains(drawers->DrawerableObjects, tray)) return false;
    std::size_t count = 0;
    for (const Drawer* drawer : tray->object().AllInChildren<Drawer>()) count += drawer->ContainedObjects.size();
    return count == drawers->DrawerableObjects.size() - 1;
  });
}
