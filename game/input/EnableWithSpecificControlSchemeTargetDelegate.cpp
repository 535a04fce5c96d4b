#include "game/input/EnableWithSpecificControlSchemeTargetDelegate.h"

#include "game/helpers/Lists.h"
#include "game/input/PadloomPlayer.h"

REGISTER_COMPONENT(EnableWithSpecificControlSchemeTargetDelegate)

bool EnableWithSpecificControlSchemeTargetDelegate::PermitTargetDetection(DragObject&, Collider&, GameObjectSets*) {
  Controller* active = PadloomPlayer::ActiveController();
  return active && Helpers::Contains(ActiveModes, active->type);
}
