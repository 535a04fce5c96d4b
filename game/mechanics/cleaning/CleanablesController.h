#pragma once
#include "game/objects/ObjectController.h"

class CleanableObject;
class DragObjectBase;

// The puzzle of wiping everything clean. It is over when the thing that wipes is let go.
class CleanablesController : public ObjectController {
 public:
  std::vector<Ref<CleanableObject>> cleanableObjects;
  std::vector<Ref<DragObjectBase>> cleaningObjects;  // what wipes them
  bool removeWipesOnSolved = false;                  // which then fall out of view
  SETTINGS(ObjectController, cleanableObjects, cleaningObjects, removeWipesOnSolved)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void UpdateSolvedCondition(CleanableObject&);
  void SetWipesToFall();
};
