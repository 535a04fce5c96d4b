#pragma once
#include "engine/core/Component.h"

// Lets a button or an animation's event lead to any screen: { "on": "Door", "call": "GoToState", "with": "Title" }.
class GotoState : public Component {
 public:
  SETTINGS(Component)
  OPERATIONS(Component, GoToState)

  // A word of GameStateType. It leaves the running level, so nothing that lies over one can be shown.
  void GoToState(const std::string& stateName);
};
