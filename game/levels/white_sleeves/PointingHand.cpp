#include "game/levels/white_sleeves/PointingHand.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/render/SpriteRenderer.h"
#include "game/input/GameCursor.h"
#include "game/levels/white_sleeves/PowderTray.h"
#include "game/levels/white_sleeves/WhiteCloth.h"
#include "game/mechanics/cleaning/DirtyObject.h"

REGISTER_COMPONENT(PointingHand)

float PointingHand::TurnTo(Vec2 at) const {
  return SignedAngle(AngleOf(at - object().Position().xy()) - object().Rotation() - facing);
}

std::optional<Vec2> PointingHand::ReachesFor() const {
  const GameCursor* player = GameCursor::Input();
  const bool isWhite = object().NeedInParents<WhiteCloth>().IsWhite();
  if (!player || !(tray->IsOnlyHandClean() || (isWhite && tray->IsPowderInHand()))) return {};
  return player->cursorWorldPos;
}

void PointingHand::LateUpdate() {
  if (points) object().Need<SpriteRenderer>().sprite = tray->IsOnlyHandClean() ? points : open;
  float goal = 0;
  if (const std::optional<Vec2> towards = ReachesFor()) goal = std::clamp(TurnTo(*towards), -reach, reach);
  // A paw would seem to reach for what lies on its other side.
  if (const DirtyObject* twin = points ? tray->TwinBeside(object().NeedInParents<DirtyObject>()) : nullptr) {
    const Vec2 at = twin->object().NeedInChildren<PointingHand>().object().Position().xy();
    goal = TurnTo(at) > 0 ? -reach : reach;
  }
  m_turn = Approach(m_turn, goal, TheClock.frame, 8);
}

void PointingHand::Surround(DrawOrder&, Surroundings& around) const {
  around.Shift(TurnAbout(around.place.at, m_turn));
}
