#include "game/behaviours/looks/SetSortOnPlaced.h"

#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(SetSortOnPlaced)

void SetSortOnPlaced::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &SetSortOnPlaced::ObjectPlaced);
}

void SetSortOnPlaced::ObjectPlaced(GameEventData& data) {
  const auto* placed = data.LevelObject.As<DragObject>();
  if (!placed) return;
  for (const SortSet& set : sortSets)
    if (Helpers::Contains(set.objectsBottomToTop, placed) && !SetObjectsSort(set)) return;
}

bool SetSortOnPlaced::SetObjectsSort(const SortSet& set) {
  constexpr int step = 2;
  const SpriteRenderer* base = nullptr;
  int place = -1;
  for (const DragObject* stacked : set.objectsBottomToTop) {
    ++place;
    if (!stacked || !stacked->Placed() || !stacked->renderer) continue;
    if (!base) base = stacked->renderer;
    else if (!set.sortSolution || Helpers::Contains(stacked->activeSolutions, set.sortSolution))
      Helpers::DrawWith(*stacked->renderer, *base, step * place);
  }
  return base;
}
