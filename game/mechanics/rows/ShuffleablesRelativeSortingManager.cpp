#include "game/mechanics/rows/ShuffleablesRelativeSortingManager.h"

#include <algorithm>

#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/mechanics/rows/ShuffleablesRelative.h"
#include "game/objects/DragObjectRelative.h"

REGISTER_COMPONENT(ShuffleablesRelativeSortingManager)

void ShuffleablesRelativeSortingManager::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp>(
      this, &ShuffleablesRelativeSortingManager::SetRelativesShuffleSort);
}

int ShuffleablesRelativeSortingManager::ShuffleTierForTopHeldObject() const {
  auto isHeld = [](const DragObjectBase* object) { return object && object->isBeingHeld; };
  auto held = std::find_if(relativeShuffleables.begin(), relativeShuffleables.end(), [&](ShuffleablesRelative* row) {
    return row && std::any_of(row->shuffleObjects.begin(), row->shuffleObjects.end(), isHeld);
  });
  return held == relativeShuffleables.end() ? -1 : static_cast<int>(held - relativeShuffleables.begin());
}

void ShuffleablesRelativeSortingManager::SetRelativesShuffleSort(GameEventData& details) {
  auto owns = [&](ShuffleablesRelative* row) {
    return row && Helpers::Contains(row->shuffleObjects, details.LevelObject);
  };
  auto owner = std::find_if(relativeShuffleables.begin(), relativeShuffleables.end(), owns);
  if (owner == relativeShuffleables.end()) return;

  const int tier = ShuffleTierForTopHeldObject(), count = static_cast<int>(relativeShuffleables.size());
  for (int i = 0; i < count; ++i) {
    if (!relativeShuffleables[i]) continue;
    for (const DragObjectBase* object : relativeShuffleables[i]->shuffleObjects) {
      if (!object || !object->renderer) continue;
      const bool isInFront = i < tier || object->isBeingHeld;
      Helpers::SetRendererSortOrder(*object->renderer, object->initialSortOrder + (isInFront ? count : 0), true);
    }
  }

  if ((*owner)->relativeMode != ShuffleablesRelative::RelativeMode::NestInside) return;
  for (const Ref<DragObjectBase>& object : (*owner)->shuffleObjects) {
    const auto* member = object.As<DragObjectRelative>();
    const DragObjectBase* inside = member ? member->RelativeObj : nullptr;
    if (member && member->renderer && inside && inside->renderer)
      Helpers::DrawWith(*inside->renderer, *member->renderer, -1);
  }
}
