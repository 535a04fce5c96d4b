#include "game/behaviours/looks/SyncSort.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Sorting.h"

REGISTER_COMPONENT(SyncSort)

void SyncSort::Started() {
  if (syncToObject) SyncToObject(syncToObject);
  else LogInfo(object().name + " has no object set to be tracked in the SyncSort component");
}

void SyncSort::SyncToObject(SceneObject* followed) {
  syncToObject = followed;
  if (!sortingGroupToSync) sortingGroupToSync = object().Get<SortingGroup>();
  if (!rendererToSync) rendererToSync = object().Get<Renderer>();
  if (sortingGroupToSync) m_initialSortOrder = sortingGroupToSync->sortingOrder;
  else if (rendererToSync) m_initialSortOrder = rendererToSync->sortingOrder;
}

void SyncSort::Update() {
  if (!syncToObject) return;
  const SceneObject& followed = *syncToObject;
  const auto* group = searchParentSortingGroups ? followed.GetInParents<SortingGroup>() : followed.Get<SortingGroup>();
  const auto* picture =
      searchParentRenderers ? followed.GetInParents<SpriteRenderer>() : followed.GetInChildren<SpriteRenderer>();
  if (group && group != sortingGroupToSync) Follow(*group);
  else if (picture && picture != rendererToSync) Follow(*picture);
}

template <class Sorted> void SyncSort::Follow(const Sorted& followed) {
  auto order = [&](const auto& own) {
    return syncSortOrder ? followed.sortingOrder + m_initialSortOrder + sortOffset : own.sortingOrder;
  };
  auto layer = [&](const auto& own) { return syncSortLayer ? followed.sortingLayer : own.sortingLayer; };
  if (SortingGroup* group = sortingGroupToSync) Helpers::SetGroupSortOrder(*group, order(*group), layer(*group));
  else if (Renderer* own = rendererToSync) Helpers::SetRendererSortOrder(*own, order(*own), layer(*own));
}
