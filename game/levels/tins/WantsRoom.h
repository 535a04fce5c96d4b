#pragma once
#include "game/answers/Reason.h"
#include "game/mechanics/piles/DraggablesStacked.h"

// A door that has to open, with nothing in its collider. Its animator knows whether it is "Free"; once all tins are in
// order, but some stand here, or nothing goes on, it makes itself heard.
class WantsRoom : public Reason {
 public:
  SETTINGS(Reason)
  OPERATIONS(Reason, Shove, Lift)

  bool IsFree() const { return InTheWay().empty(); }
  void Shove();  // what stands here is seen to jump
  void Lift();   // or to be carried on somebody's head, and dropped
  bool Holds() const override;

 protected:
  void Update() override;

 private:
  std::vector<DraggablesStacked::Pile> InTheWay() const;
};
