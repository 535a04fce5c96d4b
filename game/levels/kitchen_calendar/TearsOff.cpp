#include "game/levels/kitchen_calendar/TearsOff.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Geometry.h"
#include "engine/maths/Numbers.h"
#include "game/answers/LastGesture.h"
#include "game/levels/kitchen_calendar/MonthPlays.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(TearsOff)

void TearsOff::Started() {
  m_corner = object().LocalPosition();
  m_page = page.at(0)->LocalPosition();
}

void TearsOff::Update() {
  const auto& corner = object().Need<DragObject>();
  if (!gesture->IsDue() || corner.Placed()) return;
  if (m_seconds == 0) month->PlayDays();
  m_seconds += TheClock.frame;
  FollowHand();
  if (!corner.isBeingHeld) object().SetLocalPosition(m_corner);
}

void TearsOff::FollowHand() {
  constexpr float gives = 0.16f, flutters = 0.22f, pause = 2.4f, speed = 14;
  const bool isHeld = object().Need<DragObject>().isBeingHeld;
  const float flutter = std::max(std::sin(2 * kPi * m_seconds / pause), 0.0f) * flutters;
  const Vec2 towards = isHeld ? (object().LocalPosition() - m_corner).xy() * gives : Vec2{-flutter, flutter / 2};
  m_pulled = Approach(m_pulled, towards, TheClock.frame, speed);
  const Vec2 hangs = m_corner.xy() - nail;
  const float degrees = SignedAngle(AngleOf(hangs + m_pulled) - AngleOf(hangs));
  const Affine turn = TurnAbout(nail, degrees);
  for (SceneObject* part : page) {
    part->SetLocalPosition(Vec3(turn(m_page.xy()) + m_pulled * 0.5f, part->LocalPosition().z));
    part->SetLocalRotation(degrees);
  }
}
