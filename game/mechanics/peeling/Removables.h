#pragma once
#include "game/objects/ObjectController.h"

class RemovableObject;

// Solved when all its objects are out of the picture.
class Removables : public ObjectController {
 public:
  std::vector<Ref<RemovableObject>> removableObjects;
  SETTINGS(ObjectController, removableObjects)

  // Each a RemovableObject. They join what the level has, or take its place.
  void SetNewObjects(const std::vector<Ref<LevelObject>>& objects, bool clearAllLevelObjects);

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void UpdateSolvedCondition(LevelObject&);
};
