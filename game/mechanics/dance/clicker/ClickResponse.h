#pragma once
#include "engine/core/Component.h"

class RhythmicClicker;

// Answers the presses of a clicker.
class ClickResponse : public Component {
 public:
  Ref<RhythmicClicker> objectToListenTo;  // the one on its own object when left empty
  SETTINGS(Component, objectToListenTo)

  virtual void OnClick() = 0;    // in time
  virtual void OnSuccess() = 0;  // often enough
  virtual void OnMiss() {}       // out of time, or not at all

 protected:
  void Started() override;
};
