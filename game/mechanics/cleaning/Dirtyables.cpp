#include "game/mechanics/cleaning/Dirtyables.h"

#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/cleaning/DirtyObject.h"
#include "game/mechanics/switches/IndexedSolution.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(Dirtyables)

void Dirtyables::Started() {
  SetObjects(dirtyObjects);
  SetObjects(cleanerObjects);
  RegisterObjectController();
}

void Dirtyables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectIsMoving>(cleanerObjects, this, &Dirtyables::CheckCollisions);
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(dirtyObjects, this, &Dirtyables::DirtClicked);
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(dirtyObjects, this, &Dirtyables::ObjectReleased);
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(cleanerObjects, this, &Dirtyables::ObjectReleased);
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(dirtyObjects, this, &Dirtyables::UpdateSolvedCondition);
}

// ---- Wiping

// A fast hand leaps over things: then all counts that lies on the way of this physics step.
static bool LiesOnTheWay(const Collider& collider, const DragObject& cleaner) {
  constexpr float apart = 0.25f;
  const Vec2 to = cleaner.objectPos.xy(), way = cleaner.CarriedBy();
  for (float back = apart; back < Length(way); back += apart)
    if (collider.Contains(to - Unit(way) * back)) return true;
  return false;
}

bool Dirtyables::Scrubs(DirtyObject& dirt, const DragObject& cleaner) {
  if (m_scrubbed != &dirt) m_scrubbed = &dirt, m_way = 0;
  m_way += Length(cleaner.CarriedBy());
  if (scrub <= 0 || m_way < scrub) return false;
  m_way = 0;
  return true;
}

void Dirtyables::CheckCollisions(DragObject& cleaner) {
  for (DirtyObject* dirt : std::vector(dirtyObjects)) {
    if (!dirt || !dirt->object().IsActive() || !dirt->collider) continue;
    Collider& collider = *dirt->collider;
    if (Helpers::Contains(cleaner.excludedTargets, &collider)) continue;
    const bool isInside = collider.Contains(cleaner.objectPos.xy());
    const bool wasInside = Helpers::Contains(cleaner.activeTargets, &collider);
    if (isInside && !wasInside) cleaner.ObjectEnteredTarget(collider);
    if (!isInside && wasInside) cleaner.ObjectExitedTarget(&collider);
    const bool isStroke = isInside ? wasInside && Scrubs(*dirt, cleaner) : wasInside || LiesOnTheWay(collider, cleaner);
    if (!isStroke || IsSolved) continue;
    dirt->Clean();
    if (cleaner.objectSFX) cleaner.objectSFX->Collide();
  }
}

void Dirtyables::DirtClicked(DirtyObject& dirt) {
  if (handSoils) dirt.Dirty();
  else if (dirt.objectSFX) dirt.objectSFX->Dropped();
}

// ---- Judging

bool Dirtyables::IsAsWanted(const IndexedSolution& solution, std::size_t place) const {
  const DirtyObject& dirt = *dirtyObjects[place];
  return solution.matchOrder ? solution.IsIndexOrdered(dirt.DirtyIndex(), static_cast<int>(place))
                             : solution.ObjectMatchesIndex(dirt.object(), dirt.DirtyIndex());
}

bool Dirtyables::Fits(IndexedSolution& solution) const {
  if (solution.matchOrder) {
    std::vector<int> indexes;
    for (const DirtyObject* dirt : dirtyObjects) indexes.push_back(dirt->DirtyIndex());
    return solution.OrderMatches(indexes);
  }
  for (std::size_t i = 0; i < dirtyObjects.size(); ++i)
    if (!IsAsWanted(solution, i)) return false;
  return true;
}

int Dirtyables::GetSolutionId() {
  if (solutions.empty()) return -1;
  auto found = std::ranges::find_if(solutions, [this](IndexedSolution* solution) { return Fits(*solution); });
  const IndexedSolution& judge = found == solutions.end() ? *solutions.back() : **found;
  for (std::size_t i = 0; i < dirtyObjects.size(); ++i) dirtyObjects[i]->SetPlaced(IsAsWanted(judge, i));
  return found == solutions.end() ? -1 : static_cast<int>(found - solutions.begin());
}

void Dirtyables::UpdateSolvedCondition(DirtyObject&) {
  SolutionId = GetSolutionId();
  SetSolved(SolutionId >= 0);
  const bool isWiping = std::ranges::any_of(cleanerObjects, [](const DragObject* it) { return it && it->isBeingHeld; });
  if (!isWiping) ReportSolved();  // a cleaner has done it in its fall
}

void Dirtyables::ReportSolved() {
  if (IsSolved) Report(true, Dependencies::Ignored);
}
