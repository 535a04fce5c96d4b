#pragma once
#include "game/objects/ObjectController.h"

class ToggleObject;
struct GameEventData;

// Some are to end on and the others off. Once they are, it stays solved. It never tells the level by itself: its
// `dependencies` name the controllers that do, one at least.
class Toggleables : public ObjectController {
 public:
  std::vector<Ref<ToggleObject>> ToggleOnObjects, ToggleOffObjects;  // what is in both is to end on
  bool deactivateOnComplete = true;                                  // solved, they can't be clicked any more
  SETTINGS(ObjectController, ToggleOnObjects, ToggleOffObjects, deactivateOnComplete)

  void OnSolved() override;

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void ObjectStateChange(GameEventData& data);
  void OnObjectStateChange(ToggleObject& toggle);

  SharedList<Ref<LevelObject>> m_allObjects;
};
