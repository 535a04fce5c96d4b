#pragma once
#include "engine/core/Component.h"

class BouncingBallObject;

// The cat lies in wait: a ball that bounces up to it is caught, and so is one that is let go in its paws. Its reach is
// the collider beside this.
class CatchesBall : public Component {
 public:
  Ref<BouncingBallObject> ball;
  Ref<SceneObject> cat, catWithBall;  // the one comes in the place of the other
  SETTINGS(Component, ball, cat, catWithBall)

 protected:
  void Update() override;
};
