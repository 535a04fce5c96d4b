#include "game/flow/Level.h"

#include <algorithm>

#include "engine/audio/AudioClip.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/Sprite.h"
#include "game/answers/Conversation.h"
#include "game/audio/QueueMusic.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/helpers/Lists.h"
#include "game/interludes/Interlude.h"
#include "game/layouts/LevelRandomizer.h"
#include "game/objects/LevelObject.h"
#include "game/objects/ObjectControllerSet.h"

REGISTER_COMPONENT(Level)

std::string Level::LevelId() const { return LevelIdOf(object()); }
int Level::RandomSeed() const { return m_randomizer ? m_randomizer->RandomSeed : -1; }

Color Level::BackgroundColor() const {
  return m_randomizer && m_randomizer->IsEnabled() ? m_randomizer->BackgroundColor() : backgroundColor;
}

Interlude* Level::OutstandingInterlude() const {
  Interlude* found = nullptr;
  for (Interlude* interlude : interludes)
    if (interlude && interlude->IsOutstanding() && (!found || interlude->eventQueued)) found = interlude;
  return found;
}

// ---- Getting ready

void Level::Init(int randomSeed) {
  m_randomizer = object().Get<LevelRandomizer>();
  m_isRandomized = m_randomizer && randomSeed >= 0;
  for (Component* component : object().Components())
    if (auto* queue = dynamic_cast<QueueMusic*>(component)) musicQueues.push_back(queue);
  for (Interlude* interlude : object().AllInChildren<Interlude>()) interludes.push_back(interlude);
  if (LevelType == ::LevelType::Puzzle) object().Add<Conversation>();
  if (!m_randomizer) return;
  allLevelObjects.clear();
  objectControllers.clear();
  m_randomizer->SetEnabled(m_isRandomized);
  if (!m_isRandomized) return;
  m_randomizer->RandomizeLevel(randomSeed, 0);
  hints = m_randomizer->GetRandomizerHints();
}

void Level::RegisterObjectController(ObjectController& controller) {
  if (!Helpers::Contains(objectControllers, &controller)) objectControllers.push_back(&controller);
}

void Level::SetupLevelObjects(const std::vector<Ref<LevelObject>>& levelObjects, bool clear, bool sortObjects) {
  if (clear) allLevelObjects.clear(), m_levelObjectIndex = 0;
  for (LevelObject* levelObject : levelObjects) {
    if (!levelObject || Helpers::Contains(allLevelObjects, levelObject)) continue;
    allLevelObjects.push_back(levelObject);
    Vec3 place = levelObject->object().LocalPosition();
    if (sortObjects)
      levelObject->object().SetLocalPosition({place.x, place.y, static_cast<float>(-m_levelObjectIndex)});
    ++m_levelObjectIndex;
  }
}

// ---- Being won

std::string Level::GetSolutionId(ObjectController& solvedController) const {
  if (Solved()) return solvedSolutionId;
  if (object().Get<ObjectControllerSet>()) return SolutionIdOfSets(solvedController);
  bool allSolved = std::all_of(objectControllers.begin(), objectControllers.end(),
                               [](ObjectController* controller) { return !controller || controller->IsSolved; });
  if (objectControllers.empty() || !objectControllers[0] || !allSolved) return "";
  return std::string(objectControllers[0]->Class().name) + "_" + std::to_string(objectControllers[0]->SolutionId);
}

std::string Level::SolutionIdOfSets(ObjectController& solvedController) const {
  std::string id;
  for (const ObjectControllerSet::ControllerSet& set : object().Need<ObjectControllerSet>().sets) {
    bool allSolved = std::all_of(set.controllers.begin(), set.controllers.end(),
                                 [](ObjectController* controller) { return !controller || controller->IsSolved; });
    if (!Helpers::Contains(set.controllers, &solvedController) || !allSolved) continue;
    ObjectController* first = set.controllers[0];
    if (!first) first = &solvedController;
    if (set.solutionId >= 0 && first->SolutionId != set.solutionId) continue;
    id = set.Alias.empty() ? first->object().name : set.Alias;
    if (set.Alias.empty()) std::replace(id.begin(), id.end(), ' ', '-');
    if (set.Alias.empty() || set.appendSolutionId) id += "_" + std::to_string(first->SolutionId);
  }
  return id;
}

bool Level::CheckWinCondition(GameEventData& data) {
  ObjectController* controller = data.ObjectController;
  if (!controller || !controller->object().IsIn(object())) return false;
  solvedSolutionId = GetSolutionId(*controller);
  if (!Solved() && LevelType != ::LevelType::Chapter) return false;
  if (keepScore && ++score < maxScore) {
    solvedSolutionId.clear();
    for (ObjectController* solved : std::vector(objectControllers))
      if (solved) solved->SetSolved(false);
    return false;
  }
  if (conditionMet || !controller->AreDependenciesSolved()) return false;
  interactable = false;
  return conditionMet = true;
}

// ---- Its end

void Level::LevelCompleted() {
  interactable = false;
  m_levelComplete = true;
  DeactivateLevelObjects();
}

void Level::DeactivateLevelObjects() {
  for (LevelObject* levelObject : std::vector(allLevelObjects))
    if (levelObject && !levelObject->keepAlive) levelObject->SetEnabled(false);

  std::vector<Ref<Rigidbody>> bodies;
  for (Rigidbody* body : object().AllInChildren<Rigidbody>()) bodies.push_back(body);
  if (bodies.empty()) return;
  auto rest = [bodies] {
    for (Rigidbody* body : bodies) {
      LevelObject* levelObject = body ? body->object().Get<LevelObject>() : nullptr;
      if (body && !(levelObject && levelObject->keepAlive)) body->SetSimulated(false);
    }
  };
  TheTweens.Call(GameManager::Instance()->levelManager->transitionOutDelay, {this, rest}, {.on = &object()});
}
