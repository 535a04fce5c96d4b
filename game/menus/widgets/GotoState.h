#pragma once
#include "engine/core/Component.h"

// Lets a button or an animation's event lead to any screen: { "on": "Door", "call": "GoToState", "with": "Title" }.
class GotoState : public Component {
 public:
  SETTINGS(Component)
  OPERATIONS(Component, GoToState)

  void GoToState(const std::string& stateName);  // a word of GameStateType; leaves the running level
};
