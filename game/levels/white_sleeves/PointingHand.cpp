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

std::optional<Vec2> PointingHand::PointsAt() const {
  const GameCursor* player = GameCursor::Input();
  if (player && tray->IsOnlyHandClean()) return player->cursorWorldPos;
  const DirtyObject* twin = tray->TwinBeside(*Ref(object().GetInParents<DirtyObject>()));
  if (!twin) return {};
  return Ref(twin->object().GetInChildren<PointingHand>())->object().Position().xy();
}

std::optional<Vec2> PointingHand::ReachesFor() const {
  const GameCursor* player = GameCursor::Input();
  const bool isWhite = Ref(object().GetInParents<WhiteCloth>())->IsWhite();
  if (!player || !isWhite || !tray->IsPowderInHand()) return {};
  return player->cursorWorldPos;
}

void PointingHand::LateUpdate() {
  const std::optional<Vec2> pointsAt = PointsAt(), towards = pointsAt ? pointsAt : ReachesFor();
  if (points) Ref(object().Get<SpriteRenderer>())->sprite = pointsAt ? points : open;
  float goal = 0;
  if (towards) {
    const float angle = AngleOf(*towards - object().Position().xy());
    goal = std::clamp(SignedAngle(angle - object().Rotation() - facing), -reach, reach);
  }
  m_turn = Approach(m_turn, goal, TheClock.frame, 8);
}

void PointingHand::Surround(DrawOrder&, Surroundings& around) const {
  around.Shift(TurnAbout(around.place.at, m_turn));
}
