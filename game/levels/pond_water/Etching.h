#pragma once
#include "engine/core/Component.h"

class ScrollFieldGroup;

// Lines on the glass: where a group belongs and how large it is. They are there while it is sought.
class Etching : public Component {
 public:
  Ref<ScrollFieldGroup> sought;
  float delay = 0;  // seconds, while what was sought before swims off
  SETTINGS(Component, sought, delay)

 protected:
  void Created() override;
  void LateUpdate() override;

 private:
  float m_since = 0;  // it has been sought
};
