/*
 * Pairs the index of each cap with that of the pen it is on and counts the different pairs, so
 * both lists must have the same order.
 */
#include "game/levels/pen_caps/DLC1MyCapAchievementChecker.h"

#include <algorithm>
#include <set>

#include "game/helpers/Lists.h"
#include "game/mechanics/arrangements/DraggablesOrdered.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/storage/Containables.h"

REGISTER_COMPONENT(DLC1MyCapAchievementChecker)

bool DLC1MyCapAchievementChecker::IsDone(const GameEventData&) {
  const auto& caps = LevelTree().NeedInChildren<Containables>().ContainableObjects;
  std::vector<const SceneObject*> pens;
  for (const DragObject* pen : *LevelTree().NeedInChildren<DraggablesOrdered>().dragObjects)
    pens.push_back(&pen->object());
  std::set<std::pair<int, int>> exchanges;
  for (int cap = 0; cap < static_cast<int>(caps.size()); ++cap) {
    if (!caps[cap]->InContainer() || caps[cap]->Placed()) return false;
    const int pen = Helpers::IndexOf(pens, &caps[cap]->Container()->object());
    if (pen < 0) return false;
    // The smaller index goes first: if caps 0 and 1 have changed places, both give {0, 1}, the set
    // stays one short, and the count below fails.
    exchanges.insert(std::minmax({cap, pen}));
  }
  return exchanges.size() == pens.size();
}
