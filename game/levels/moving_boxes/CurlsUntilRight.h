#pragma once
#include "engine/core/Component.h"

class Sprite;

// A label lies flat only where it belongs. Anywhere else a corner comes off, and more of it where the hand pulls.
class CurlsUntilRight : public Component {
 public:
  Asset<Sprite> flat, curled, peeled;
  SETTINGS(Component, flat, curled, peeled)

 protected:
  void LateUpdate() override;
};
