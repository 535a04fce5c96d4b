#pragma once
#include "engine/core/Component.h"

class LevelObject;

// What hangs over a rail that is good for something else, too. Its animator has "Dropped" once the hand has taken that.
class HungOver : public Component {
 public:
  Ref<LevelObject> rail;
  SETTINGS(Component, rail)

 protected:
  void Enabled() override;

 private:
  void Drop(LevelObject&);
};
