/*
 * Compares where objects lie with one permitted filling of the containers. A single object is
 * valid as soon as an entry names both its container and itself; the whole set must also meet the
 * slot order that such entries ask for.
 */
#include "game/mechanics/storage/ContainablesSolution.h"

#include "game/helpers/Lists.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(ContainablesSolution)

std::vector<const ContainablesSolution::ContainerSolution*> ContainablesSolution::GetValidSolutionsForContainable(
    const ContainableObject& containable) const {
  // Several entries may name the same container, so more than one can apply. The pointers lead
  // into solutions and hold only while that isn't changed.
  std::vector<const ContainerSolution*> valid;
  for (const ContainerSolution& solution : solutions)
    if (containable.InContainer() && solution.container == containable.Container() &&
        Helpers::Contains(solution.validObjects, &containable))
      valid.push_back(&solution);
  return valid;
}

bool ContainablesSolution::ContainableIsInValidContainer(const ContainableObject& containable) const {
  return !GetValidSolutionsForContainable(containable).empty();
}

// Relies on the container keeping its contents sorted by slot. Objects foreign to the puzzle are
// passed on as well, so they can spoil the order.
static bool ContentsMatch(const Container& container, ObjectsOrder& order) {
  ObjectsOrder::Objects contents;
  for (const Container::ContainedObject& contained : container.ContainedObjects())
    contents.push_back(&contained.obj->object());
  return order.OrderMatches(contents);
}

bool ContainablesSolution::ContainablesMatchSolution(const std::vector<Ref<ContainableObject>>& containables) const {
  return std::all_of(containables.begin(), containables.end(), [this](ContainableObject* containable) {
    if (!containable) return true;  // what has gone needs no place
    const std::vector<const ContainerSolution*> valid = GetValidSolutionsForContainable(*containable);
    // An object lying outside has no valid entry and fails here, before all_of could pass on an
    // empty list.
    return !valid.empty() && std::all_of(valid.begin(), valid.end(), [&](const ContainerSolution* solution) {
      return !solution->objectsOrder || ContentsMatch(*solution->container, *solution->objectsOrder);
    });
  });
}
