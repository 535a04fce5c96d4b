#pragma once
#include "engine/core/Component.h"

class Expandable;

// Stands in the way of something that is pulled out, and rocks when that bumps into it.
class BumpedInto : public Component {
 public:
  Ref<Expandable> by;
  SETTINGS(Component, by)

 protected:
  void Update() override;

 private:
  bool m_isTouched = true;
};
