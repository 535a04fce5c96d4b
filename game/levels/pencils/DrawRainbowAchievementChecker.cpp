/*
 * Picks the crayons out by name, and once all are placed reads their names from left to right and
 * compares them with the list, forwards and backwards.
 */
#include "game/levels/pencils/DrawRainbowAchievementChecker.h"

#include <algorithm>

#include "game/helpers/Lists.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(DrawRainbowAchievementChecker)

bool DrawRainbowAchievementChecker::IsDone(const GameEventData&) {
  std::vector<const DragObject*> crayons;
  for (const DragObject* thing : LevelTree().AllInChildren<DragObject>())
    if (Helpers::Contains(CrayonNames, thing->object().name)) crayons.push_back(thing);
  if (!std::ranges::all_of(crayons, &LevelObject::Placed)) return false;
  std::ranges::sort(crayons, {}, [](const DragObject* crayon) { return crayon->object().Position().x; });
  std::vector<std::string> names;
  for (const DragObject* crayon : crayons) names.push_back(crayon->object().name);
  // Both comparisons mind the length too, so a crayon that is missing or there twice fails.
  return names == CrayonNames || std::equal(names.rbegin(), names.rend(), CrayonNames.begin(), CrayonNames.end());
}
