#pragma once
#include "engine/core/Component.h"

class Expandable;
class Paperweight;

// Stirs in the wind until something has been pulled in front of it, or something heavy stands on it: then its
// animator's switch "Calm" is on.
class InTheDraught : public Component {
 public:
  Ref<Expandable> screen;
  float calmFrom = 1;  // the extension at which that covers it
  Ref<Paperweight> weight;
  SETTINGS(Component, screen, calmFrom, weight)

 protected:
  void Update() override;
};
