#pragma once
#include "engine/core/BoundEvent.h"

// A clip's events reach only what lies on the animator's own object. These pass them on.

// Calls what content has bound to it.
class CallAction : public Component {
 public:
  BoundEvent<> actionEvent;
  SETTINGS(Component, actionEvent)
  OPERATIONS(Component, OnCallAction)

  void OnCallAction() { actionEvent(); }
};

// Calls an operation by its name on everything that has it, with its own object as the argument.
class AnimationBroadcastMessage : public Component {
 public:
  Ref<SceneObject> broadcastToObject;  // with all below it; empty: its own
  SETTINGS(Component, broadcastToObject)
  OPERATIONS(Component, DoBroadcastMessage)

  void DoBroadcastMessage(const std::string& key);
};
