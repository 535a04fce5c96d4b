#pragma once
#include "game/mechanics/switches/IndexedSolution.h"
#include "game/objects/ITargetDelegate.h"
#include "game/objects/ObjectController.h"

// Solved by the states that its objects are in, wherever they are. The first of its solutions that fits counts.
// As a target delegate it lets each of them into the targets of its present state alone.
class Indexables : public ObjectController, public ITargetDelegate {
 public:
  std::vector<Ref<LevelObject>> indexableObjects;  // each with an IndexedAttribute, on it or below
  std::vector<Ref<IndexedSolution>> solutions;
  SETTINGS(ObjectController, indexableObjects, solutions)

  const IndexedSolution::Attributes& AllIndexes() const { return m_objIndexes; }
  bool SolutionIsSolved(IndexedSolution& solution) const;

  // ---- Hooks of the mechanics
  bool PermitTargetDetection(DragObject& obj, Collider& target, GameObjectSets* targetGroupsByIndex) override;
  virtual void UpdateSolvedCondition();  // (replace)
  virtual int GetSolutionId();           // -1 for none (replace)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void ObjectIndexChanged(LevelObject&) { UpdateSolvedCondition(); }

  IndexedSolution::Attributes m_objIndexes;  // of each object, which may have none
};
