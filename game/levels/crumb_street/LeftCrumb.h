#pragma once
#include "engine/core/Component.h"

// A crumb that is to be brushed off the table. Once all neighbours have what they need, it hops where it still lies.
class LeftCrumb : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Update() override;

 private:
  float m_waited = 0;  // seconds
};
