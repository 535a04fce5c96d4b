#pragma once
#include "engine/core/Component.h"

// What is earned keeps the cat warm: it sleeps under the blanket of the daily menu, with its patches as they are there.
class CatsBlanket : public Component {
 public:
  Ref<SceneObject> asleep;  // with a badge for each on the blanket
  Ref<SceneObject> awake;   // shows by day, and as long as nothing is earned; empty: it always sleeps
  SETTINGS(Component, asleep, awake)

 protected:
  void Enabled() override;
};
