#pragma once
#include "game/objects/ObjectController.h"

class Draggables;
class PanObject;
struct GameEventData;

// Solved when all its pictures that go round stand as one solution wants them. Or what they carry round is to get
// somewhere: then other puzzles judge that, as soon as the hand lets go, and an ObjectControllerSet names them alone.
class Pannables : public ObjectController {
 public:
  INNER_ENUM(SolutionType, PanObjects, Draggables)
  INNER_ENUM(CastDirection, Up, Down, Left, Right)

  SharedList<Ref<PanObject>> panObjects;
  bool backfaceSolution = false;     // there is a single solution, whichever they are near
  bool panRelative = false;          // those that lie above the one in the hand go along, as in a stack of rings
  bool useRaycastDetection = false;  // above is what lies in this direction, not what lies higher
  CastDirection direction = CastDirection::Up;
  bool sortPanObjects = true;  // each is drawn in front of the one before it
  SolutionType solutionType = SolutionType::PanObjects;
  std::vector<Ref<::Draggables>> draggablesSolution;  // those that judge in their place
  SETTINGS(ObjectController, panObjects, backfaceSolution, panRelative, useRaycastDetection, direction, sortPanObjects,
           solutionType, draggablesSolution)

  std::vector<PanObject*> GetObjectsAboveInStack(const PanObject& stackObj) const;

 protected:
  void Started() override;
  void Enabled() override;
  void LateUpdate() override;  // once the hand has turned its own

 private:
  void UpdateSolvedCondition(PanObject& changed);
  void OnClickedObject(PanObject& clicked);
  void OnReleasedObject(GameEventData& data);
  std::vector<PanObject*> GetObjectsInStack() const;
  std::vector<PanObject*> CastedObjects(const PanObject& baseObject) const;

  Ref<PanObject> m_activePanObject;           // in the hand
  std::vector<Ref<PanObject>> m_ridingAlong;  // above it
};
