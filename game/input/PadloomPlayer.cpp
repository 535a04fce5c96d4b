#include "game/input/PadloomPlayer.h"

Joystick* PadloomPlayer::Joystick() {
  if (!playerActive()) return nullptr;
  std::vector<::Joystick*> joysticks = Input::Get().Joysticks();
  return joysticks.empty() ? nullptr : joysticks[0];
}

bool PadloomPlayer::Custom(const std::string& actionName, ButtonQuery query) {
  return playerActive() && Input::Get().Action(actionName).*query;
}

float PadloomPlayer::Custom(const std::string& actionName, ValueQuery query) {
  return playerActive() ? Input::Get().Action(actionName).*query : 0;
}
