#pragma once
#include "engine/core/Component.h"

class BouncingBallObject;
class Collider;

// The open half of a shell, with a surface in it: a ball that falls onto that is seen behind the edge.
class LandsInShell : public Component {
 public:
  Ref<BouncingBallObject> ball;
  Ref<Collider> inside;  // the surface, inactive while it would carry off the next nut
  SETTINGS(Component, ball, inside)

 protected:
  void Update() override;

 private:
  bool m_isInside = false;
};
