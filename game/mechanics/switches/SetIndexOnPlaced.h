#pragma once
#include "engine/core/Component.h"

class IndexedAttribute;
class LevelObject;

// Once a thing has its place, something else goes into a certain state, and stays in it as long as that has it.
class SetIndexOnPlaced : public Component {
 public:
  Ref<LevelObject> placedObject;
  Ref<IndexedAttribute> indexedAttribute;
  int setValue = 0;
  bool lockOnPlaced = true;  // off: others may change the state meanwhile
  SETTINGS(Component, placedObject, indexedAttribute, setValue, lockOnPlaced)

 protected:
  void Enabled() override;
  virtual void CheckPlaced(LevelObject& placed);      // (extend)
  virtual void CheckUnplaced(LevelObject& unplaced);  // (extend)
};
