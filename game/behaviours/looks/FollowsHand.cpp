#include "game/behaviours/looks/FollowsHand.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(FollowsHand)

void FollowsHand::LateUpdate() {
  const GameCursor* hand = GameCursor::Input();
  const bool looks = hand && (hand->isHoldingDragObject || evenEmpty);
  const Vec2 goal = looks ? Unit(hand->cursorWorldPos - object().Position().xy()) : Vec2();
  m_look = Approach(m_look, goal, TheClock.frame, 8);
}

void FollowsHand::Surround(DrawOrder&, Surroundings& around) const {
  around.Shift(TurnAbout(around.place.at, -degrees * m_look.x));
  around.Shift({.at = m_look * reach});
}
