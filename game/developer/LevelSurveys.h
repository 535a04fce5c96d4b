#pragma once
#include "engine/core/SceneObject.h"

// Looks through templates for levels, and logs where they are.
class FindPrefabsWithComponent : public Component {
 public:
  std::vector<Template> prefabs;
  SETTINGS(Component, prefabs)

 protected:
  void Started() override;
};

// Writes ObjectControllers.csv into the working directory: a column for each kind of puzzle, with the levels that have
// one.
class ObjectControllersLevelsListExporter : public Component {
 public:
  Ref<FindPrefabsWithComponent> levelsSearch;  // whose templates it goes through
  SETTINGS(Component, levelsSearch)

 protected:
  void Started() override;
};
