#pragma once
#include "engine/core/Component.h"

class LevelObject;

// Once all of them are placed, each has its bow: a child of that name.
class TiedTogether : public Component {
 public:
  std::vector<Ref<LevelObject>> boxes;
  SETTINGS(Component, boxes)

 protected:
  void Update() override;
};
