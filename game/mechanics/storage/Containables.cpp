/*
 * Keeps the solved state of a storage puzzle up to date from two kinds of events. When one of its
 * objects enters or leaves a container, the list of contained objects changes first, then that
 * object's placed flag, then the verdict on the whole puzzle. When a lid over one of its objects
 * changes, only the verdict is renewed, and objects lying wrongly under that lid draw attention to
 * themselves. Which containers count is worked out anew from the objects each time, so nothing has
 * to be kept in step.
 */
#include "game/mechanics/storage/Containables.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "game/answers/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/storage/ContainablesSolution.h"
#include "game/mechanics/storage/IContainerLid.h"
#include "game/mechanics/storage/NonContainablesIgnoreContainerSurfaces.h"

REGISTER_COMPONENT(Containables)

void Containables::Started() {
  SetObjects(ContainableObjects);
  RegisterObjectController();
  SetupNonContainablesIgnore();
}

void Containables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectContainmentChanged>(ContainableObjects, this,
                                                                    &Containables::ObjectContainmentDidChange);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectStateChange>(this, &Containables::ContainerLidStateDidChange);
}

void Containables::SetupNonContainablesIgnore() {
  ::Level* running = level ? level->Level() : nullptr;
  // Several puzzles may share a level, so the component is added only where the level has none
  // yet.
  if (running && !running->object().Get<NonContainablesIgnoreContainerSurfaces>())
    running->object().Add<NonContainablesIgnoreContainerSurfaces>();
}

// Containers that hold none of its objects are left out, so the state of their lids can't hold up
// the solution.
std::vector<Container*> Containables::Containers() const {
  std::vector<Container*> containers;
  for (ContainableObject* containable : ContainableObjects)
    if (containable && containable->InContainer()) containers.push_back(containable->Container());
  return containers;
}

// ---- What its objects and their lids do

void Containables::ObjectContainmentDidChange(ContainableObject& containable, GameEventData& data) {
  if (data.Container) m_containedObjects.push_back(&containable);
  else std::erase(m_containedObjects, &containable);
  // Comes after the list has changed, because CheckSolved asks whether that is empty.
  CheckObjectsPlacement(containable);
}

void Containables::ContainerLidStateDidChange(GameEventData& data) {
  const std::vector<Container*> containers = Containers();
  const bool isTheirs = std::any_of(containers.begin(), containers.end(), [&](const Container* container) {
    const IContainerLid* lid = container->ContainerLid();
    return lid && lid->AnnouncedBy() == data.LevelObject;
  });
  // State changes of unrelated objects arrive here too. Past this line, LevelObject is known to
  // speak for a lid over one of the puzzle's objects.
  if (!isTheirs) return;
  UpdateSolvedCondition();
  auto* lid = data.LevelObject->object().Get<Animator>();
  for (ContainableObject* containable : ContainableObjects) {
    const ::Container* container = containable && !containable->Placed() ? containable->Container() : nullptr;
    const IContainerLid* above = container ? container->ContainerLid() : nullptr;
    if (!above || above->AnnouncedBy() != data.LevelObject) continue;
    // With the lid shut over a misplaced object, the lid itself gives the hint; with it open, the
    // object can be seen and answers for itself.
    if (container->IsClosed() && lid) lid->SetTrigger("Stray");
    auto* stray = container->IsOpen() ? containable->object().Get<Answers>() : nullptr;
    if (stray) stray->Answer();  // here it is
  }
}

void Containables::CheckObjectsPlacement(ContainableObject& containable) {
  containable.SetPlaced(ContainableIsInValidContainer(containable));
  UpdateSolvedCondition();
}

bool Containables::ContainableIsInValidContainer(const ContainableObject& containable) const {
  return std::any_of(Solutions.begin(), Solutions.end(), [&](ContainablesSolution* solution) {
    return solution && solution->ContainableIsInValidContainer(containable);
  });
}

// ---- Solved

void Containables::UpdateSolvedCondition() {
  if (CheckSolved()) Report(true, GetSolutionId());
  else Report(false);
}

bool Containables::CheckSolved() const {
  // With nothing contained the puzzle is unsolved, whatever AreAllPlaced makes of the list.
  return !m_containedObjects.empty() && ContainersMeetLidState() && LevelObject::AreAllPlaced(ContainableObjects);
}

bool Containables::ContainersMeetLidState() const {
  const std::vector<Container*> containers = Containers();
  return std::none_of(containers.begin(), containers.end(), [](const Container* container) {
    // The lid is checked as well, since a container without one counts as open and could never
    // meet the demand.
    return container->RequireLidClosed && container->ContainerLid() && container->IsOpen();
  });
}

int Containables::GetSolutionId() const {
  const auto fitting = std::find_if(Solutions.begin(), Solutions.end(), [this](ContainablesSolution* solution) {
    return solution && solution->ContainablesMatchSolution(ContainableObjects);
  });
  // Empty entries keep their place in the count: if Solutions[0] is null and 1 and 2 both fit, the
  // id is 1.
  return fitting == Solutions.end() ? -1 : static_cast<int>(fitting - Solutions.begin());
}
