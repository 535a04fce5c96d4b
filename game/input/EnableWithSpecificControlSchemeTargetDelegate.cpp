#include "game/input/EnableWithSpecificControlSchemeTargetDelegate.h"

#include <algorithm>

#include "game/input/PadloomPlayer.h"

REGISTER_COMPONENT(EnableWithSpecificControlSchemeTargetDelegate)

bool EnableWithSpecificControlSchemeTargetDelegate::PermitTargetDetection(DragObject&, Collider&, GameObjectSets*) {
  Controller* active = PadloomPlayer::ActiveController();
  return active && std::find(ActiveModes.begin(), ActiveModes.end(), active->type) != ActiveModes.end();
}
