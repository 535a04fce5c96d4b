#pragma once
#include "engine/core/Ease.h"
#include "game/interludes/AnimSequenceInterlude.h"

class Expandable;
class SpriteRenderer;

// Curtains open by themselves, to either side, and what was seen behind them has gone. With a tune, if there is one
// beside it.
class CurtainOpeningInterlude : public AnimSequenceInterlude {
 public:
  std::vector<Ref<Expandable>> leftCurtains, rightCurtains;  // the outermost first, each with its CurtainCloth
  std::vector<Ref<SpriteRenderer>> backingCurtains;          // what goes
  float gathered = 1;                                        // units that each of them still takes up
  float curtainOpeningTime = 0;                              // seconds
  Ease type = Ease::Linear;
  SETTINGS(AnimSequenceInterlude, leftCurtains, rightCurtains, backingCurtains, gathered, curtainOpeningTime, type)

  void OnTrigger() override;

 private:
  void Gather(const std::vector<Ref<Expandable>>& curtains) const;
};
