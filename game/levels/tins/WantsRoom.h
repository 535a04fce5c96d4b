#pragma once
#include "game/answers/Reason.h"
#include "game/mechanics/piles/DraggablesStacked.h"

// What wants nothing to stand in its collider: a door that has to open, a trolley that is needed. Its animator knows
// whether it is "Free"; once all tins are in order, but some stand here, it makes itself heard. The first one does so
// to whoever doesn't go on, too.
class WantsRoom : public Reason {
 public:
  Ref<WantsRoom> first;  // is heard before this one; may be empty
  SETTINGS(Reason, first)
  OPERATIONS(Reason, Shove)

  bool IsFree() const { return InTheWay().empty(); }
  void Shove();  // what stands here is seen to jump
  bool Holds() const override;

 protected:
  void Update() override;

 private:
  std::vector<DraggablesStacked::Pile> InTheWay() const;
};
