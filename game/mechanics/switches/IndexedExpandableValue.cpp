#include "game/mechanics/switches/IndexedExpandableValue.h"

#include "game/events/GameEventManager.h"
#include "game/mechanics/sliding/Expandable.h"

REGISTER_COMPONENT(IndexedExpandableValue)

void IndexedExpandableValue::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped, GameEvent_ObjectSnapped>(expandableObj, this,
                                                                                  &IndexedExpandableValue::CheckIndex);
}

void IndexedExpandableValue::Update() {
  if (UpdateIndexPassively) UpdateIndex();
}

void IndexedExpandableValue::UpdateIndex() {
  if (!expandableObj) return;
  const float extension = expandableObj->distanceAsPercentage();
  int index = 0;
  for (const HandleIndexPair& pair : expandableToIndicesTable)
    if (pair.minValue < extension && extension < pair.maxValue) index = pair.index;
  SetIndex(index);
}
