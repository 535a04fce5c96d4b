/*
 * Builds the selection group in two passes: first with all children of all rings, to find the one
 * nearest to the cursor, then with one child from each ring, the nearest to that one.
 */
#include "game/mechanics/dance/children/RadialSpokeSelectionGroup.h"

#include <algorithm>

#include "game/input/GameCursor.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(RadialSpokeSelectionGroup)

void RadialSpokeSelectionGroup::SortSelectionObjects() {
  const std::vector<RadialObject*> rings = object().AllInChildren<RadialObject>();
  GroupObjects.clear();
  for (const RadialObject* ring : rings)
    for (RadialChild* child : ring->radialObjects)
      if (child) GroupObjects.push_back(child);
  const GameCursor* cursor = GameCursor::Input();
  const LevelObject* nearest = cursor ? GetClosestObjectToPosition(cursor->cursorWorldPos) : nullptr;
  // Without a cursor or a nearest child, the group keeps all the children from the first pass.
  if (!nearest) return;
  auto isNearer = [from = nearest->SelectionPoint()](const RadialChild* a, const RadialChild* b) {
    return Length(a->SelectionPoint() - from) < Length(b->SelectionPoint() - from);
  };
  GroupObjects.clear();
  for (const RadialObject* ring : rings) {
    std::vector<RadialChild*> children;
    for (RadialChild* child : ring->radialObjects)
      if (child) children.push_back(child);
    // A ring without children is left out, since there would be no smallest element to read.
    if (!children.empty()) GroupObjects.push_back(*std::min_element(children.begin(), children.end(), isNearer));
  }
}
