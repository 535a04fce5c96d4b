#pragma once
#include "engine/render/DrawPart.h"

// What lies on somebody who sleeps: it is seen to rise and sink with their breath.
class RisesWith : public DrawPart {
 public:
  Ref<SceneObject> sleeper;  // breathes by its scale
  SETTINGS(DrawPart, sleeper)

  void Surround(DrawOrder& list, Surroundings& around) const override;
};
