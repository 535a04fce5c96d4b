#pragma once
#include "engine/core/Component.h"

class ContainableObject;
class Container;
class ObjectsOrder;

// One way to fill the containers of a puzzle.
class ContainablesSolution : public Component {
 public:
  struct ContainerSolution {
    Ref<Container> container;
    std::vector<Ref<ContainableObject>> validObjects;  // may lie in it
    Ref<ObjectsOrder> objectsOrder;                    // of all that lies in it, by slot; may be empty
    RECORD(container, validObjects, objectsOrder)
  };
  std::vector<ContainerSolution> solutions;
  SETTINGS(Component, solutions)

  bool ContainableIsInValidContainer(const ContainableObject& containable) const;
  bool ContainablesMatchSolution(const std::vector<Ref<ContainableObject>>& containables) const;  // all of them

 private:
  std::vector<const ContainerSolution*> GetValidSolutionsForContainable(const ContainableObject& containable) const;
};
