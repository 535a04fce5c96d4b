#include "game/mechanics/turning/HandFollower.h"

#include "engine/core/Clock.h"

REGISTER_COMPONENT(HandFollower)

float HandFollower::UpdateInputRotation(Vec2) {
  constexpr float kNoHold = 0.25f;  // so near its pivot, a hand is in no direction
  const float now = Pivot().LocalRotation();
  const Vec2 hand = mousePos - Pivot().Position().xy();
  if (Length(hand) < kNoHold) return now;
  const float look = AngleOf(hand) - 90;
  if (Length(initialGrabVector) < kNoHold) {
    initialGrabVector = hand;
    initialCursorLookRotation = look;
  }
  const float way = pointsAtHand ? ShorterTurn(Pivot().Rotation(), look)
                                 : ShorterTurn(now - initialObjRotation, look - initialCursorLookRotation);
  const float most = rotationSpeed * TheClock.frame;
  const float turn = DeltaAngle() + Clamp(way, -most, most);
  return centerAngle + (maxRotation > 0 && !swingBack ? Clamp(turn, -maxRotation, maxRotation) : turn);
}
