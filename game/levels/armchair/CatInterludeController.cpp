#include "game/levels/armchair/CatInterludeController.h"

#include <utility>

#include "engine/core/Tweens.h"
#include "game/input/GameCursor.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"

REGISTER_COMPONENT(CatInterludeController)

void CatInterludeController::Started() {
  std::vector<Ref<LevelObject>> all(others.begin(), others.end());
  all.push_back(&*cat);
  SetObjects(all, false, false);
  RegisterObjectController();
}

void CatInterludeController::Update() {
  if (!cat->catPet || std::exchange(m_isStroked, true)) return;
  cat->SetInteractable(false);
  if (GameCursor* cursor = GameCursor::Input()) cursor->AutoReleaseGrab();
  TheTweens.Call(outroDuration, {this, [this] { Report(true); }});
}
