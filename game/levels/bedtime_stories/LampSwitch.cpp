#include "game/levels/bedtime_stories/LampSwitch.h"

#include "engine/core/Tweens.h"
#include "game/events/GameEventManager.h"
#include "game/levels/bedtime_stories/BookshelfLevel.h"
#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(LampSwitch)

void LampSwitch::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(object(), this, &LampSwitch::Touched);
}

void LampSwitch::Touched(ClickTrigger&) {
  auto* shelf = object().GetInParents<BookshelfLevel>();
  if (!shelf || shelf->conditionMet) return;
  shelf->PutLampOut();
  TheTweens.Call(seconds, {shelf, &BookshelfLevel::LightLamp}, {.on = &shelf->object()});
}
