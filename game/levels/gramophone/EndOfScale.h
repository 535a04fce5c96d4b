#pragma once
#include "engine/core/Component.h"

class Knob;

// What a knob brings about towards one end of its scale, such as a hare where all is hurried. The further that is
// turned there, the larger it grows, until it moves; towards where the knob is right it dwindles, and there it is gone.
class EndOfScale : public Component {
 public:
  Ref<Knob> knob;
  bool isUpper = false;  // of the two ends
  SETTINGS(Component, knob, isUpper)

  float Lead() const;  // of the knob towards it: 0 to 1

 protected:
  void Started() override;
  void Update() override;

 private:
  float m_size = 1;
};
