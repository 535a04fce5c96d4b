#include "game/mechanics/cleaning/DirtyObject.h"

#include "engine/core/SceneObject.h"
#include "game/audio/ObjectSFX.h"
#include "game/mechanics/switches/IndexedSprite.h"

REGISTER_COMPONENT(DirtyObject)

void DirtyObject::Started() { m_indexedSprite = object().Get<IndexedSprite>(); }

int DirtyObject::DirtyIndex() const { return m_indexedSprite ? m_indexedSprite->CurrentIndex : -1; }

void DirtyObject::Dirty() {
  if (m_indexedSprite) m_indexedSprite->Next();
  if (objectSFX) objectSFX->Dropped();
}

void DirtyObject::Clean() {
  if (m_indexedSprite) m_indexedSprite->SetIndex(std::max(0, DirtyIndex() - 1));
  if (objectSFX) objectSFX->PickedUp();
}
