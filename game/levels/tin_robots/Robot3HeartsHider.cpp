#include "game/levels/tin_robots/Robot3HeartsHider.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "game/events/GameEventManager.h"
#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(Robot3HeartsHider)

void Robot3HeartsHider::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(Buttons, this, &Robot3HeartsHider::Pressed);
}

void Robot3HeartsHider::Started() { Show(isOpen); }

void Robot3HeartsHider::Pressed(ClickTrigger&) {
  const bool opens = !isOpen;
  TheTweens.Call(opens ? timeBetweenButtonPressAndReappearance : timeBetweenButtonPressAndDisappearance,
                 {this, [this, opens] { Show(opens); }}, {.on = &object()});
}

void Robot3HeartsHider::Show(bool isShown) {
  isOpen = isShown;
  if (HeartSet) HeartSet->SetActive(isShown);
}
