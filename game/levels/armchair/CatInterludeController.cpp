#include "game/levels/armchair/CatInterludeController.h"

#include "engine/core/Tweens.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"

REGISTER_COMPONENT(CatInterludeController)

void CatInterludeController::Started() {
  SetObjects(std::vector<Ref<LevelObject>>{&*cat}, false, false);
  RegisterObjectController();
}

void CatInterludeController::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(cat, this, &CatInterludeController::Touched);
}

void CatInterludeController::Touched(CatInterludeLevelObject&) {
  cat->SetInteractable(false);
  if (GameCursor* cursor = GameCursor::Input()) cursor->AutoReleaseGrab();
  TheTweens.Call(outroDuration, {this, [this] { Report(true, Dependencies::Ignored); }});
}
