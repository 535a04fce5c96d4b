#pragma once
#include "engine/core/Component.h"

// A party's beginning: a cat in the dark that wants to be stroked in time.
class RadialCatIntro : public Component {
 public:
  SETTINGS(Component)

  bool IsComplete = false;

  void Init() {}
  Color BackgroundColor() const { return {}; }
};
