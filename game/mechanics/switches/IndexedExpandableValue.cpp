/*
 * Translates how far an expandable is pulled out into an index. It does so when the thing is
 * dropped or snaps, and in every frame too if UpdateIndexPassively is set; SetIndex ignores
 * repeats.
 */
#include "game/mechanics/switches/IndexedExpandableValue.h"

#include <algorithm>

#include "game/events/GameEventManager.h"
#include "game/mechanics/sliding/Expandable.h"

REGISTER_COMPONENT(IndexedExpandableValue)

void IndexedExpandableValue::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped, GameEvent_ObjectSnapped>(expandableObj, this,
                                                                                  &IndexedExpandableValue::CheckIndex);
}

IndexedAttribute::Range IndexedExpandableValue::IndexRange() const {
  int last = 0;
  for (const HandleIndexPair& pair : expandableToIndicesTable) last = std::max(last, pair.index);
  return {0, static_cast<float>(last)};
}

void IndexedExpandableValue::Update() {
  if (UpdateIndexPassively) UpdateIndex();
}

void IndexedExpandableValue::UpdateIndex() {
  if (!expandableObj) return;
  const float extension = expandableObj->distanceAsPercentage();
  // Both bounds are exclusive and the last fitting entry wins. With 0 to 0.5 for 1 and 0.4 to 1
  // for 2, 0.45 gives 2, while exactly 1 fits neither and gives 0.
  int index = 0;
  for (const HandleIndexPair& pair : expandableToIndicesTable)
    if (pair.minValue < extension && extension < pair.maxValue) index = pair.index;
  SetIndex(index);
}
