#include "game/mechanics/cleaning/CleanablesController.h"

#include "game/events/GameEventManager.h"
#include "game/mechanics/cleaning/CleanableObject.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(CleanablesController)

void CleanablesController::Started() {
  std::vector<Ref<LevelObject>> all(cleanableObjects.begin(), cleanableObjects.end());
  all.insert(all.end(), cleaningObjects.begin(), cleaningObjects.end());
  SetObjects(all);
  RegisterObjectController();
}

void CleanablesController::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced, GameEvent_ObjectUnplaced>(
      cleanableObjects, this, &CleanablesController::UpdateSolvedCondition);
}

void CleanablesController::UpdateSolvedCondition(CleanableObject&) {
  const bool isSolved = LevelObject::AreAllPlaced(cleanableObjects);
  if (isSolved && removeWipesOnSolved) SetWipesToFall();
  Report(isSolved, Dependencies::Ignored);
}

void CleanablesController::SetWipesToFall() {
  constexpr float outOfView = -20;
  for (DragObjectBase* wipe : cleaningObjects) {
    if (!wipe) continue;
    wipe->SetAllowOffscreen(true);
    wipe->SetInteractable(false);
    if (wipe->isDropping) wipe->CancelDrop();
    wipe->SetDropType(DragObjectBase::DropType::None);  // or it would first go its own way
    auto tell = [wipe](float, float) {
      GameEventManager::AddGameEvent<GameEvent_ObjectDropping>({.LevelObject = wipe});
    };
    auto end = [wipe] {
      wipe->CancelDrop();
      wipe->SetVisible(false);
    };
    TheTweens.MoveY(wipe->object(), outOfView, wipe->dropSpeed,
                    {.ease = wipe->fallEaseType, .onStep = {wipe, tell}, .onComplete = {wipe, end}});
  }
}
