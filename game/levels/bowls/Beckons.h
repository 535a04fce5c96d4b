#pragma once
#include "engine/core/Component.h"

// Where a pile belongs. While all stands on one pile elsewhere, its animator is called again and again.
class Beckons : public Component {
 public:
  std::string trigger = "Pressed";
  float interval = 3;  // seconds
  SETTINGS(Component, trigger, interval)

 protected:
  void Update() override;

 private:
  float m_waits = 0;  // seconds until the next time
};
