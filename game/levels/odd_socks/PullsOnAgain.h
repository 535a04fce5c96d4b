#pragma once
#include "engine/core/Component.h"

class Beckons;
class Collider;
class DragObject;

// Somebody with cold feet: a sock that is pulled off goes on again, unless the other foot gets it.
class PullsOnAgain : public Component {
 public:
  std::vector<Ref<DragObject>> socks;
  std::vector<Ref<Collider>> feet;
  std::vector<Ref<Beckons>> objectors;  // who then tell why
  SETTINGS(Component, socks, feet, objectors)

 protected:
  void Enabled() override;

 private:
  void Dropped(DragObject& sock);
};
