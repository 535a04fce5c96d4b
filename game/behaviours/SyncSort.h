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
  SETTINGS(Component, syncToObject, searchParentSortingGroups, searchParentRenderers, syncSortOrder, syncSortLayer,
           sortOffset)

  void SyncToObject(SceneObject* followed);

 protected:
  void Started() override;
  void Update() override;

 private:
  Ref<SortingGroup> m_ownGroup, m_followedGroup;
  Ref<Renderer> m_ownRenderer, m_followedRenderer;
  int m_initialSortOrder = 0;
};
