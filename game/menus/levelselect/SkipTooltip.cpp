#include "game/menus/levelselect/SkipTooltip.h"

#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/events/GameEventManager.h"
#include "game/input/InputHelpers.h"
#include "game/input/PadloomPlayer.h"

REGISTER_COMPONENT(SkipTooltip)

void SkipTooltip::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ControllerChanged>(this, &SkipTooltip::ControllerChanged);
}

void SkipTooltip::Show(bool show) {
  TheTweens.Cancel(std::exchange(m_expiry, 0));
  container->SetActive(show);
  if (!show) return;
  UpdateSkipInputIcon();
  auto hide = [this] { container->SetActive(false); };
  m_expiry = TheTweens.Call(skipExpireTime, {this, hide}, {.realTime = true, .on = &object()});
}

void SkipTooltip::UpdateSkipInputIcon() {
  using Input = InputHelpers;
  const Controller* controller = PadloomPlayer::ActiveController();
  if (!controller) return;
  switch (Input::GetControlType(controller->type)) {
    case Input::ControlType::Mouse:
    case Input::ControlType::Keyboard: skipKeyIcon->sprite = mouseKeyboardIcon; return;
    case Input::ControlType::Touch: skipKeyIcon->sprite = touchIcon; return;
    default: break;
  }
  const Input::JoystickModel model = Input::GetJoystickModel(controller->name);
  skipKeyIcon->sprite = model == Input::JoystickModel::SonyDualShock4  ? ps4Icon
                        : model == Input::JoystickModel::SonyDualSense ? ps5Icon
                                                                       : xboxIcon;
}

void SkipTooltip::SetColor(Color color) {
  skipText->color = color;
  skipKeyIcon->color = {color.r, color.g, color.b, skipKeyIcon->color.a};
}
