#pragma once
#include "game/objects/SelectionGroup.h"

// Leaves out what lies under a drawer that slides over the others.
class NestingDrawersSelectionGroup : public SelectionGroup {
 public:
  std::vector<Ref<LevelObject>> nestingDrawerObjects;
  SETTINGS(SelectionGroup, nestingDrawerObjects)

  std::vector<LevelObject*> FilterSelectableGroupObjects() const override;

 private:
  bool IsCovered(const LevelObject& member) const;
};
