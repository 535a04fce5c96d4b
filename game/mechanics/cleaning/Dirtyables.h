#pragma once
#include "game/objects/ObjectController.h"

class DirtyObject;
class DragObject;
class IndexedSolution;

// The puzzle of how dirty each thing is to be. What a cleaner has passed over gets a step cleaner, and what the bare
// hand touches a step dirtier. It is over once the hand has let go.
class Dirtyables : public ObjectController {
 public:
  std::vector<Ref<DirtyObject>> dirtyObjects;
  std::vector<Ref<DragObject>> cleanerObjects;
  std::vector<Ref<IndexedSolution>> solutions;  // the accepted states; in order, they go by the list of dirtyObjects
  bool handSoils = true;                        // or what it touches is only heard
  float scrub = 0;                              // units to and fro on a thing that also count as a stroke; 0: none do
  SETTINGS(ObjectController, dirtyObjects, cleanerObjects, solutions, handSoils, scrub)

  // The first solution that fits, or -1. What is as that one wants it counts as placed, or else as the last one does.
  virtual int GetSolutionId();

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void CheckCollisions(DragObject& cleaner);
  void DirtClicked(DirtyObject& dirt);
  void UpdateSolvedCondition(DirtyObject&);
  void ObjectReleased(LevelObject&) { ReportSolved(); }
  void ReportSolved();
  bool Scrubs(DirtyObject& dirt, const DragObject& cleaner);
  bool Fits(IndexedSolution& solution) const;
  bool IsAsWanted(const IndexedSolution& solution, std::size_t place) const;

  Ref<DirtyObject> m_scrubbed;  // last, and so many units far since it was a step cleaner
  float m_way = 0;
};
