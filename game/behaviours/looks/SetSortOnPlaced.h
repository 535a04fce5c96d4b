#pragma once
#include "engine/core/Component.h"

class DragObject;
struct GameEventData;

// Draws the placed objects of a stack in its order: books, plates, folded cloths.
class SetSortOnPlaced : public Component {
 public:
  struct SortSet {
    std::vector<Ref<DragObject>> objectsBottomToTop;
    Ref<SceneObject> sortSolution;  // only objects that belong to it are sorted; empty: all
    RECORD(objectsBottomToTop, sortSolution)
  };
  std::vector<SortSet> sortSets;
  SETTINGS(Component, sortSets)

 protected:
  void Enabled() override;

 private:
  void ObjectPlaced(GameEventData& data);
  static bool SetObjectsSort(const SortSet& set);  // false when none of its objects is placed
};
