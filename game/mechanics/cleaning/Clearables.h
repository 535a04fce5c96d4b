#pragma once
#include "game/objects/ObjectController.h"

// The puzzle of wiping all marks away. There may be more of them later.
class Clearables : public ObjectController {
 public:
  std::vector<Ref<LevelObject>> ClearableObjects;
  int MinNumClearables = -1;  // it isn't solved before there have been so many
  SETTINGS(ObjectController, ClearableObjects, MinNumClearables)

  void AddClearableObject(LevelObject& mark);  // a new one, or one that is back

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void UpdateSolvedCondition(LevelObject&);
};
