#pragma once
#include "game/objects/ObjectController.h"

class ContainableObject;
class ContainablesSolution;
class Container;
struct GameEventData;

// The puzzle of putting things into the right containers. It is solved once one of its solutions fits them all and
// every lid that has to be closed is.
class Containables : public ObjectController {
 public:
  std::vector<Ref<ContainableObject>> ContainableObjects;
  std::vector<Ref<ContainablesSolution>> Solutions;  // the first one that fits gives its place here as id
  SETTINGS(ObjectController, ContainableObjects, Solutions)

  const std::vector<Ref<ContainableObject>>& ContainedObjects() const { return m_containedObjects; }  // as they went in
  std::vector<Container*> Containers() const;  // in which its objects lie, once for each of these
  bool ContainableIsInValidContainer(const ContainableObject& containable) const;

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void SetupNonContainablesIgnore();
  void ObjectContainmentDidChange(ContainableObject& containable, GameEventData& data);
  void ContainerLidStateDidChange(GameEventData& data);
  void CheckObjectsPlacement(ContainableObject& containable);
  void UpdateSolvedCondition();
  bool CheckSolved() const;
  bool ContainersMeetLidState() const;
  int GetSolutionId() const;  // -1: none fits

  std::vector<Ref<ContainableObject>> m_containedObjects;
};
