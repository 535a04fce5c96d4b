#pragma once
#include "engine/core/Component.h"

class Renderer;
class SortingGroup;

// Keeps its object as high as another one, in layer and order.
class SyncSort : public Component {
 public:
  Ref<SceneObject> syncToObject;  // its sorting group counts, or else its sprite
  bool searchParentSortingGroups = false;
  bool searchParentRenderers = false;  // otherwise below it
  bool syncSortOrder = true;
  bool syncSortLayer = true;
  int sortOffset = 0;
  Ref<SortingGroup> sortingGroupToSync;  // what it writes: the object's own when left empty,
  Ref<Renderer> rendererToSync;          // and this only when there is no group
  SETTINGS(Component, syncToObject, searchParentSortingGroups, searchParentRenderers, syncSortOrder, syncSortLayer,
           sortOffset, sortingGroupToSync, rendererToSync)

  void SyncToObject(SceneObject* followed);

 protected:
  void Started() override;
  void Update() override;

 private:
  template <class Sorted> void Follow(const Sorted& followed);

  int m_initialSortOrder = 0;
};
