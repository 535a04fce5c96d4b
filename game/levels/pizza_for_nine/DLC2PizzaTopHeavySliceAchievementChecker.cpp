/*
 * Grants the feat once each topping, leaving out those named tooLarge, is placed and has the same
 * first target as the first topping.
 */
#include "game/levels/pizza_for_nine/DLC2PizzaTopHeavySliceAchievementChecker.h"

#include <algorithm>

#include "game/objects/DragObject.h"

REGISTER_COMPONENT(DLC2PizzaTopHeavySliceAchievementChecker)

bool DLC2PizzaTopHeavySliceAchievementChecker::IsDone(const GameEventData&) {
  std::vector<DragObject*> toppings = LevelTree().AllInChildren<DragObject>();
  std::erase_if(toppings, [&](const DragObject* topping) { return topping->object().name == tooLarge; });
  // The first topping is tested before the others, so its targets are known not to be empty when
  // they are compared.
  return std::ranges::all_of(toppings, [&](const DragObject* topping) {
    return topping->Placed() && !topping->activeTargets.empty() &&
           topping->activeTargets.front() == toppings.front()->activeTargets.front();
  });
}
