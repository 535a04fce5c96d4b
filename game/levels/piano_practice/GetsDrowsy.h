#pragma once
#include <vector>

#include "engine/core/Component.h"

class Sprite;
class Wand_RotateObject;

// The lids of somebody whom a steady beat sends to sleep: the nearer the pendulum comes to the song's, the lower they
// are.
class GetsDrowsy : public Component {
 public:
  Ref<Wand_RotateObject> pendulum;
  std::vector<Asset<Sprite>> lids;  // from nearly shut to nearly open
  SETTINGS(Component, pendulum, lids)

 protected:
  void LateUpdate() override;
};
