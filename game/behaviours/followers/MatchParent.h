#pragma once
#include "engine/core/Component.h"

// Lies below the same object as another one does, and moves with that: pins that go with the tray on which their
// cushion stands.
class MatchParent : public Component {
 public:
  Ref<SceneObject> objToMatch;
  bool doMatch = true;  // off: back to where it was at first
  SETTINGS(Component, objToMatch, doMatch)

 protected:
  void Started() override;
  void Update() override;

 private:
  Ref<SceneObject> m_originParent;
};
