#pragma once
#include "engine/core/Component.h"
#include "engine/input/Controller.h"
#include "game/objects/ITargetDelegate.h"

// Lets drag objects use targets only while the player uses one of these kinds of controller.
class EnableWithSpecificControlSchemeTargetDelegate : public Component, public ITargetDelegate {
 public:
  std::vector<Controller::Type> ActiveModes;
  SETTINGS(Component, ActiveModes)

  bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups) override;
};
