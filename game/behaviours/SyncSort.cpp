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
  m_ownGroup = object().Get<SortingGroup>();
  m_ownRenderer = object().Get<SpriteRenderer>();
  if (m_ownGroup) m_initialSortOrder = m_ownGroup->sortingOrder;
  else if (m_ownRenderer) m_initialSortOrder = m_ownRenderer->sortingOrder;
  m_followedGroup = searchParentSortingGroups ? followed->GetInParents<SortingGroup>() : followed->Get<SortingGroup>();
  m_followedRenderer =
      searchParentRenderers ? followed->GetInParents<SpriteRenderer>() : followed->GetInChildren<SpriteRenderer>();
}

template <class From, class To> static void Follow(const SyncSort& sync, const From& from, To& to, int own) {
  if (sync.syncSortOrder) to.sortingOrder = from.sortingOrder + own + sync.sortOffset;
  if (sync.syncSortLayer) to.sortingLayer = from.sortingLayer;
}

void SyncSort::Update() {
  if (m_followedGroup && m_followedGroup != m_ownGroup) {
    if (m_ownGroup) Follow(*this, *m_followedGroup, *m_ownGroup, m_initialSortOrder);
    else if (m_ownRenderer) Follow(*this, *m_followedGroup, *m_ownRenderer, m_initialSortOrder);
  } else if (m_followedRenderer && m_followedRenderer != m_ownRenderer) {
    if (m_ownGroup) Follow(*this, *m_followedRenderer, *m_ownGroup, m_initialSortOrder);
    else if (m_ownRenderer) Follow(*this, *m_followedRenderer, *m_ownRenderer, m_initialSortOrder);
  }
}
