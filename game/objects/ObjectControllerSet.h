#pragma once
#include "game/objects/ObjectController.h"

// On a level's root: names combinations of controllers whose joint solution is one solution of the level.
class ObjectControllerSet : public Component {
 public:
  struct ControllerSet {
    std::vector<Ref<ObjectController>> controllers;
    std::string Alias;              // of the solution; the first controller's name when left empty
    bool appendSolutionId = false;  // to the alias
    int solutionId = -1;            // that the first controller must have found; -1: any
    RECORD(controllers, Alias, appendSolutionId, solutionId)
  };
  std::vector<ControllerSet> sets;
  SETTINGS(Component, sets)

 protected:
  void Started() override;
};
