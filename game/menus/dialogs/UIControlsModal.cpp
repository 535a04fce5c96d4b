#include "game/menus/dialogs/UIControlsModal.h"

#include "game/input/InputHelpers.h"
#include "game/input/PadloomPlayer.h"

REGISTER_COMPONENT(UIControlsModal)

void UIControlsModal::Init() {
  using Type = InputHelpers::ControlType;
  const Controller* device = PadloomPlayer::ActiveController();
  const Type type = device ? InputHelpers::GetControlType(device->type) : Type::Mouse;
  contentGameobject = type == Type::Joystick                        ? genericControllerPrefab
                      : type == Type::Touch || type == Type::Custom ? mobileTouchControls
                                                                    : keyboardMouseControlPrefab;
}
