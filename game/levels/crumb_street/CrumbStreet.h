#pragma once
#include "game/objects/Draggables.h"

// The clips of some bread bags are the houses of a street, and each holds out what a house beside it can use. In the
// row it reaches in there through the window that its arm has cut; anywhere else it knocks at a wall. Where they stand
// the other way round, from the last to the first, they turn round themselves.
class CrumbStreet : public Draggables {
 public:
  Ref<SceneObject> way;  // of what is handed on in the end: turns round with them; may be empty
  SETTINGS(Draggables, way)

  struct Gift {
    Ref<DragObject> from, to;
    Ref<SceneObject> arm, window;
    bool isToTheRight = true;
    bool isTaken = false;
  };
  std::vector<Gift> gifts;  // from the left to the right; dragObjects has the houses in this order, too

  bool IsWhole() const;                              // a house stands on each place
  std::vector<SceneObject*> WaitingWindows() const;  // of those who haven't got what they need

  bool CheckSolved() override;
  int GetSolutionId() override { return 0; }

 protected:
  void Update() override;

 private:
  DragObject* SettledOn(const Collider& place) const;
  const DragObject* Beside(const DragObject& house, bool isToTheRight) const;
  bool Reaches(const DragObject* house, bool isToTheRight) const;
  bool IsTurned() const;
  void TurnRound(bool isTurned);
  void DrawArmsInFront();
  void HandOver();

  std::vector<const DragObject*> m_settled;  // on each place, only to be compared
  bool m_isTurned = false;
  int m_supplied = 0;  // houses that have what they need
};
