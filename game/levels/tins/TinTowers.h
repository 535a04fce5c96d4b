#pragma once
#include "game/answers/Answers.h"
#include "game/answers/TriesAgain.h"
#include "game/mechanics/piles/DraggablesStacked.h"

class WantsRoom;

// Tins that stand in columns. A tower is in order when, from the bottom up, each three of it are of one kind, or one of
// each, and so is a row of one kind; the sets are the kinds. It is solved when all are, wherever they stand, with none
// before the door. Each storey clacks a note higher than the one below, a tower sways as it is lifted and gives under
// what lands on it, and once all nine are one tower, it dances.
class TinTowers : public DraggablesStacked, public ITries {
 public:
  std::vector<float> columns;  // from its object
  Ref<WantsRoom> door;
  SETTINGS(DraggablesStacked, columns, door)

  bool CheckStackIsSolved(const ObjectStack& pile) const override;
  void UpdateSolvedCondition() override;
  std::vector<LevelObject*> Missed() const;  // three that would go together
  bool AreAllInOrder() const;                // in towers or in rows of a kind, wherever they stand, and at rest
  bool IsInVain() const override;            // the door is free, and nothing goes on
  void Try() override;                       // those that are missed hop together

 protected:
  void Enabled() override;
  void PhysicsStep() override;

 private:
  void HasGrown(GameEventData& data);
  void IsLifted(DragObject& tin) { Stagger(tin, Answers::Motion::Sway); }
  void HasLanded(DragObject& tin);
  void LetOut();
  void Stagger(const DragObject& tin, Answers::Motion motion);  // all of its tower, from the bottom up
  bool AreAllDone() const;
  void SeeWhetherAllStand();
  std::vector<DragObjectBase*> OutOfOrder(const ObjectStack& pile) const;
};
