#pragma once
#include "engine/core/Component.h"

// From its object to an end, wherever that is: a chain to its plug, a rope to its post, a sleeve to its cuff. Its own
// line draws it.
class StretchesTo : public Component {
 public:
  Ref<SceneObject> end;
  Vec2 at;           // where it is fixed there, in the plane of that
  float sag = 0.3f;  // units
  SETTINGS(Component, end, at, sag)

 protected:
  void LateUpdate() override;
};
