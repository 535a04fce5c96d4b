#pragma once
#include "engine/core/Component.h"

// Sets of scene objects addressed by their position, such as the slots that an object may use in each of its states.
class GameObjectSets : public Component {
 public:
  struct GameObjectSet {
    std::vector<Ref<SceneObject>> gameObjects;
    RECORD(gameObjects)
  };
  std::vector<GameObjectSet> sets;
  SETTINGS(Component, sets)
};
