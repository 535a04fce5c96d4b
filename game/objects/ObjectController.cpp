#include "game/objects/ObjectController.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/render/Sprite.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ObjectController)

bool ObjectController::SolutionDetails::SolutionMatches(const ObjectController& objController) const {
  return objController.SolutionId != -1 && controller == &objController && objController.SolutionId == solutionId;
}

bool ObjectController::IsDependencySolved(const ObjectController& dependency) const {
  return dependency.IsSolved && (!matchDependencySolutions || dependency.SolutionId == SolutionId);
}

bool ObjectController::AreDependenciesSolved() const {
  return std::all_of(dependencies.begin(), dependencies.end(), [this](const Ref<ObjectController>& dependency) {
    return !dependency || IsDependencySolved(*dependency);
  });
}

void ObjectController::Reset() {
  IsSolved = false;
  SolutionId = 0;
}

void ObjectController::SetSolved(bool solved) {
  IsSolved = solved;
  if (solved) OnSolved();
}

void ObjectController::OnSolved() {
  if (!AreDependenciesSolved()) return;
  for (const Ref<ObjectController>& dependency : std::vector(dependencies))
    if (dependency) GameEventManager::AddGameEvent<GameEvent_ObjectControllerSolved>({.ObjectController = dependency});
}

void ObjectController::Report(bool isSolved, int solutionId, Dependencies dependencies) {
  if (isSolved) SolutionId = solutionId;
  Report(isSolved && solutionId != -1, dependencies);
}

void ObjectController::Report(bool isSolved, Dependencies dependencies) {
  SetSolved(isSolved);
  if (IsSolved && (dependencies == Dependencies::Ignored || AreDependenciesSolved()))
    GameEventManager::AddGameEvent<GameEvent_ObjectControllerSolved>({.ObjectController = this});
}

// ---- Joining the level

LevelInterface* ObjectController::FindLevel() {
  if (!level) level = LevelInterface::Active();
  return level;
}

bool ObjectController::IsInLevel() const {
  const SceneObject* content = level->LevelTransform();
  return content && object().IsIn(*content);
}

void ObjectController::SetObjects(SharedList<Ref<LevelObject>> levelObjects, bool clearPrevious, bool sortObjects) {
  if (!FindLevel()) return;
  m_managedObjects = levelObjects;
  if (IsInLevel()) level->SetupLevelObjects(*levelObjects, clearPrevious, sortObjects);
}

void ObjectController::RegisterObjectController() {
  if (!FindLevel()) return LogError("No level was found, is there a level prefab active in the Scene hierarchy?");
  if (IsInLevel()) level->RegisterObjectController(*this);
}
