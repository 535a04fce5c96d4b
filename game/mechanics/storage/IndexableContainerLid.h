#pragma once
#include "engine/core/Component.h"
#include "game/mechanics/storage/IContainerLid.h"

class IndexedAttribute;

// Says by the state of something whether a container is open. Nobody but that can close it.
class IndexableContainerLid : public Component, public IContainerLid {
 public:
  Ref<IndexedAttribute> indexedAttribute;
  std::vector<int> openIndices;
  SETTINGS(Component, indexedAttribute, openIndices)

  bool IsOpen() const override;
  void Close(Callback<> onClosed = {}) override;
  const LevelObject* AnnouncedBy() const override;
};
