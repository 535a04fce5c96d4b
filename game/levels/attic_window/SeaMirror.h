#pragma once
#include "engine/core/Component.h"

class SpriteRenderer;
class TelescopeLevel;

// The sea, in which each loose star has a pale double that moves along with it, until it is a part of its picture.
class SeaMirror : public Component {
 public:
  Ref<TelescopeLevel> level;
  Template Double;      // with a SpriteRenderer
  float depth = 0.22f;  // so much nearer to the water's edge is a double than its star
  float sway = 0.06f;   // units, on the waves
  SETTINGS(Component, level, Double, depth, sway)

 protected:
  void LateUpdate() override;

 private:
  std::vector<Ref<SpriteRenderer>> m_doubles;
};
