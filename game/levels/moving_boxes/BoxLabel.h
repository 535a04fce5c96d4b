#pragma once
#include "engine/core/Component.h"

class Sprite;
class PluckObject;

// A label lies flat only on its box, and there it has its own place. Anywhere else a corner comes off, and more of it
// where the hand pulls, and it slides off the hole through which one sees what is in there. None is hidden under
// another.
class BoxLabel : public Component {
 public:
  Asset<Sprite> flat, curled, peeled;
  SETTINGS(Component, flat, curled, peeled)

 protected:
  void Enabled() override;
  void LateUpdate() override;

 private:
  void Stuck(PluckObject& label);
};
