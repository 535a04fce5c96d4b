#pragma once
#include "game/objects/ObjectController.h"

class PluckObject;

// Some of its objects are to come off, the others to stay where they are: withered leaves among green ones. Whoever
// plucks a wrong one and lets it go sees all that is plucked grow back.
class Pluckables : public ObjectController {
 public:
  SharedList<Ref<LevelObject>> pluckObjects;  // each a PluckObject
  bool regrowsAll = true;                     // or the wrong one alone
  SETTINGS(ObjectController, pluckObjects, regrowsAll)

  void SetNewPluckObjects(std::vector<Ref<LevelObject>> newObjects);  // in place of all that the level had, if it runs
  void AddPluckObject(PluckObject& pluckObj);
  void RemovePluckObject(PluckObject& pluckObj);
  void ClearPluckObjects() { pluckObjects->clear(); }

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void PluckableStateUpdated(LevelObject&);
  void PluckEnded(PluckObject& pluckObj);
};
