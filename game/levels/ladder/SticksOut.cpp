#include "game/levels/ladder/SticksOut.h"

#include "game/answers/HandsRest.h"
#include "game/helpers/Lists.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(SticksOut)

bool SticksOut::IsDue() const {
  if (Hand().IsLong() && Answers::IsDue()) return true;  // who plays on sees the gap by themselves
  const auto* rung = object().Get<DragObject>();
  return rung && rung->InsideTarget() && rung->IsAtRest() && !rung->targets->empty() &&
         !Helpers::Contains(rung->activeTargets, rung->targets->front());
}

void SticksOut::Beckon() {
  Answers::Beckon();
  if (says) says->Ask();
}
