#pragma once
#include "engine/core/Component.h"

class Expandable;

// Stirs in the wind until something has been pulled in front of it: then its animator's switch "Calm" is on.
class InTheDraught : public Component {
 public:
  Ref<Expandable> screen;
  float calmFrom = 1;  // the extension at which that covers it
  SETTINGS(Component, screen, calmFrom)

 protected:
  void Update() override;
};
