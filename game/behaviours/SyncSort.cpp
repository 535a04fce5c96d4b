#include "game/behaviours/SyncSort.h"

#include "engine/core/Log.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(SyncSort)

void SyncSort::Started() {
  if (syncToObject) SyncToObject(syncToObject);
  else LogInfo(object().name + " has no object set to be tracked in the SyncSort component");
}

void SyncSort::SyncToObject(SceneObject* followed) {
  syncToObject = followed;
  if (!sortingGroupToSync) sortingGroupToSync = object().Get<SortingGroup>();
  if (!rendererToSync) rendererToSync = object().Get<SpriteRenderer>();
  if (sortingGroupToSync) m_initialSortOrder = sortingGroupToSync->sortingOrder;
  else if (rendererToSync) m_initialSortOrder = rendererToSync->sortingOrder;
  m_followedGroup = searchParentSortingGroups ? followed->GetInParents<SortingGroup>() : followed->Get<SortingGroup>();
  m_followedRenderer =
      searchParentRenderers ? followed->GetInParents<SpriteRenderer>() : followed->GetInChildren<SpriteRenderer>();
}

void SyncSort::Update() {
  SortingLayer layer;
  int order = m_initialSortOrder + sortOffset;
  if (m_followedGroup && m_followedGroup != sortingGroupToSync) {
    layer = m_followedGroup->sortingLayer;
    order += m_followedGroup->sortingOrder;
  } else if (m_followedRenderer && m_followedRenderer != rendererToSync) {
    layer = m_followedRenderer->sortingLayer;
    order += m_followedRenderer->sortingOrder;
  } else {
    return;
  }
  auto write = [&](auto& own) {
    if (syncSortOrder) own.sortingOrder = order;
    if (syncSortLayer) own.sortingLayer = layer;
  };
  if (sortingGroupToSync) write(*sortingGroupToSync);
  else if (rendererToSync) write(*rendererToSync);
}
