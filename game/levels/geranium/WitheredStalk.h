#pragma once
#include "engine/core/Component.h"

class PluckObject;

// The bare stalk of a withered leaf shrivels up, and grows again with the leaf.
class WitheredStalk : public Component {
 public:
  Ref<PluckObject> leaf;
  SETTINGS(Component, leaf)

 protected:
  void Created() override;
  void LateUpdate() override;

 private:
  Vec3 m_fullSize;
  float m_length = 1;  // as a part of that
};
