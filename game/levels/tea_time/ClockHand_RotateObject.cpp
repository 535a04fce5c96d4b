#include "game/levels/tea_time/ClockHand_RotateObject.h"

#include "game/levels/tea_time/ClockModel.h"

REGISTER_COMPONENT(ClockHand_RotateObject)

float ClockHand_RotateObject::UpdateInputRotation(Vec2 dragDelta) {
  const float angle = HandFollower::UpdateInputRotation(dragDelta);
  if (Clock) Clock->AdjustTimeFromHandRotation(ShorterTurn(Pivot().LocalRotation(), angle), IsHourHand);
  return angle;
}
