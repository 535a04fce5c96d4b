#pragma once
#include "engine/core/Component.h"

class Collider;
class DragObject;

// Somebody with cold feet: a sock that is pulled off goes on again, unless the other foot gets it.
class PullsOnAgain : public Component {
 public:
  std::vector<Ref<DragObject>> socks;
  std::vector<Ref<Collider>> feet;
  SETTINGS(Component, socks, feet)

 protected:
  void Enabled() override;

 private:
  void Dropped(DragObject& sock);
};
