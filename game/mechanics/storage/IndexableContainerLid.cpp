/*
 * Reads a container's lid from an attribute: it is open while the present index is among
 * openIndices, and shut when no attribute is set.
 */
#include "game/mechanics/storage/IndexableContainerLid.h"

#include "engine/core/Log.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/switches/IndexedAttribute.h"

REGISTER_COMPONENT(IndexableContainerLid)

bool IndexableContainerLid::IsOpen() const {
  return indexedAttribute && Helpers::Contains(openIndices, indexedAttribute->CurrentIndex);
}

void IndexableContainerLid::Close(Callback<>) {
  // The callback is neither kept nor called.
  LogError(
      "Indexable Container Lid cannot close by itself. Set the indexed attribute to a value not present in "
      "openIndices.");
}

const LevelObject* IndexableContainerLid::AnnouncedBy() const {
  return indexedAttribute ? indexedAttribute->AttachedObject() : nullptr;
}
