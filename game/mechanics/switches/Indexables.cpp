/*
 * Watches the states of a set of objects and reports whether some solution fits them. Started
 * collects their attributes and checks once, and each later state change checks again through
 * UpdateSolvedCondition. The same attributes decide which targets an object may enter.
 */
#include "game/mechanics/switches/Indexables.h"

#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/DragObject.h"
#include "game/objects/GameObjectSets.h"

REGISTER_COMPONENT(Indexables)

void Indexables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(indexableObjects, this, &Indexables::ObjectIndexChanged);
}

void Indexables::Started() {
  RegisterObjectController();
  // An object without an attribute still gets a null entry, so that both lists keep the same
  // order; PermitTargetDetection finds the attribute by the object's place.
  for (LevelObject* thing : indexableObjects)
    m_objIndexes.push_back(thing ? thing->object().GetInChildren<IndexedAttribute>(Inactive::Included) : nullptr);
  // Objects may already be in a solving state before anything changes.
  UpdateSolvedCondition();
}

void Indexables::UpdateSolvedCondition() {
  // The id is the place in the list: if the first solution fails and the second fits, it is 1 and
  // the controller reports solved.
  SolutionId = GetSolutionId();
  Report(SolutionId >= 0);
}

int Indexables::GetSolutionId() {
  const auto solved = std::find_if(solutions.begin(), solutions.end(), [this](IndexedSolution* solution) {
    return solution && SolutionIsSolved(*solution);
  });
  return solved == solutions.end() ? -1 : static_cast<int>(solved - solutions.begin());
}

bool Indexables::SolutionIsSolved(IndexedSolution& solution) const {
  if (!solution.matchOrder) return solution.IndexesMatch(m_objIndexes);
  std::vector<int> indexes;
  // An object without an attribute takes part as -1, which keeps the others in their places.
  for (IndexedAttribute* attribute : m_objIndexes) indexes.push_back(attribute ? attribute->CurrentIndex : -1);
  return solution.OrderMatches(indexes);
}

bool Indexables::PermitTargetDetection(DragObject& obj, Collider& target, GameObjectSets* targetGroupsByIndex) {
  if (!targetGroupsByIndex) return true;
  // The cast turns a negative place into a huge one, so a single size check also refuses objects
  // that aren't listed. The state below is guarded in the same way.
  const auto place = static_cast<std::size_t>(Helpers::IndexOf(indexableObjects, &obj));
  const IndexedAttribute* attribute = place < m_objIndexes.size() ? m_objIndexes[place] : nullptr;
  if (!attribute) return false;
  const auto state = static_cast<std::size_t>(attribute->CurrentIndex);
  return state < targetGroupsByIndex->sets.size() &&
         Helpers::Contains(targetGroupsByIndex->sets[state].gameObjects, &target.object());
}
