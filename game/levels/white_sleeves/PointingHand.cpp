#include "game/levels/white_sleeves/PointingHand.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/render/SpriteRenderer.h"
#include "game/input/GameCursor.h"
#include "game/levels/white_sleeves/PowderTray.h"
#include "game/mechanics/cleaning/DirtyObject.h"

REGISTER_COMPONENT(PointingHand)

bool PointingHand::IsWhite() const { return object().GetInParents<DirtyObject>()->DirtyIndex() > 0; }

void PointingHand::LateUpdate() {
  const GameCursor* player = GameCursor::Input();
  const bool isPointing = player && tray->IsOnlyHandClean();
  if (points) object().Get<SpriteRenderer>()->sprite = isPointing ? points : open;
  float goal = 0;
  if (isPointing || (player && IsWhite() && tray->IsPowderInHand())) {
    const float towards = AngleOf(player->cursorWorldPos - object().Position().xy());
    goal = std::clamp(SignedAngle(towards - object().Rotation() - facing), -reach, reach);
  }
  m_turn = Approach(m_turn, goal, TheClock.frame, 8);
}

void PointingHand::Surround(DrawOrder&, Surroundings& around) const {
  around.Shift(TurnAbout(around.place.at, m_turn));
}
