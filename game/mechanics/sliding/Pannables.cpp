#include "game/mechanics/sliding/Pannables.h"

#include <set>

#include "engine/core/Log.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Search.h"
#include "game/mechanics/sliding/PanObject.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(Pannables)

void Pannables::Started() {
  SetObjects(*panObjects, false, sortPanObjects);
  RegisterObjectController();
  if (solutionType != SolutionType::Draggables) return;
  if (draggablesSolution.empty())
    LogError("Pannables has been set to Draggables solution type, but no Draggables controller has been assigned");
  for (::Draggables* judge : draggablesSolution)
    if (judge) judge->SetDoPassiveDetection(false);
}

void Pannables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced, GameEvent_ObjectUnplaced>(panObjects, this,
                                                                                  &Pannables::UpdateSolvedCondition);
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(panObjects, this, &Pannables::OnClickedObject);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClickReleased>(this, &Pannables::OnReleasedObject);
}

// All must be placed, in exactly one solution that they share.
void Pannables::UpdateSolvedCondition(PanObject& changed) {
  if (solutionType == SolutionType::Draggables) return;
  std::set<int> shared(changed.activeSolutions.begin(), changed.activeSolutions.end());
  for (const PanObject* object : panObjects) {
    if (!object) continue;
    if (!object->Placed()) return SetSolved(false);
    std::erase_if(shared, [&](int solution) { return !Helpers::Contains(object->activeSolutions, solution); });
  }
  if (backfaceSolution) shared = {0};
  Report(shared.size() == 1, shared.empty() ? -1 : *shared.begin());
}

// ---- In the hand

void Pannables::OnClickedObject(PanObject& clicked) {
  m_activePanObject = &clicked;
  m_ridingAlong.clear();
  if (!panRelative) return;
  for (PanObject* above : GetObjectsAboveInStack(clicked)) {
    above->CancelAutoPanToOffset();
    above->SetInitialPanOffsets();
    above->SetPlaced(false);
    m_ridingAlong.push_back(above);
  }
}

void Pannables::LateUpdate() {
  if (!m_activePanObject) return;
  for (PanObject* above : std::vector(m_ridingAlong))
    if (above) above->PanToRelativeOffset(m_activePanObject->GetRelativeOffset());
}

void Pannables::OnReleasedObject(GameEventData& data) {
  const LevelObject* released = data.LevelObject;
  if (!released || std::none_of(panObjects.begin(), panObjects.end(),
                                [&](PanObject* object) { return object && object->object().IsIn(released->object()); }))
    return;
  if (m_activePanObject) m_activePanObject->FollowHand();  // it may hear of this later
  LateUpdate();
  m_activePanObject = nullptr;
  for (PanObject* above : std::exchange(m_ridingAlong, {}))
    if (above) above->CheckSolutionOffsets();
  if (solutionType != SolutionType::Draggables) return;
  for (::Draggables* judge : std::vector(draggablesSolution))
    if (judge) judge->CheckObjectsTargets(nullptr, nullptr, false, true);
}

// ---- What lies above what

std::vector<PanObject*> Pannables::GetObjectsInStack() const {
  std::vector<PanObject*> stack;
  for (PanObject* object : panObjects)
    if (object) stack.push_back(object);
  StableSort(stack, [](const PanObject* a, const PanObject* b) {
    return a->object().Position().y < b->object().Position().y;
  });
  return stack;
}

std::vector<PanObject*> Pannables::GetObjectsAboveInStack(const PanObject& stackObj) const {
  if (useRaycastDetection) return CastedObjects(stackObj);
  const std::vector<PanObject*> stack = GetObjectsInStack();
  auto found = std::find(stack.begin(), stack.end(), &stackObj);
  return found == stack.end() ? std::vector<PanObject*>() : std::vector(found + 1, stack.end());
}

std::vector<PanObject*> Pannables::CastedObjects(const PanObject& baseObject) const {
  constexpr Vec2 ways[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
  if (!baseObject.collider) return {};
  return Helpers::GetObjectsInDirectionWithComponent<PanObject>(
      baseObject.collider->WorldBounds().centre.xy(), ways[static_cast<int>(direction)], {&baseObject.object()});
}
