#include "game/levels/radio/StoppedPendulum.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/levels/radio/ShovedAside.h"
#include "game/levels/radio/SwingsInTime.h"

REGISTER_COMPONENT(StoppedPendulum)

void StoppedPendulum::Enabled() {
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &StoppedPendulum::Taken);
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &StoppedPendulum::LetGo);
}

// What is switched off in the hand doesn't wait there for its return.
void StoppedPendulum::Disabled() {
  m_isHeld = false;
  object().Get<SwingsInTime>()->held.reset();
}

void StoppedPendulum::LetGo() {
  m_isHeld = false;
  m_force = 1;
  m_inTime = 0;
  if (objectSFX) objectSFX->Dropped();
}

void StoppedPendulum::Update() {
  constexpr float kQuivers = 4.5f;
  SwingsInTime& swing = *object().Get<SwingsInTime>();
  const bool isInTime = beside->beat == beat;
  swing.held.reset();
  if (HearsNewTune() && !isInTime && !m_isHeld && !Placed()) m_force = 1;
  if (m_isHeld) FollowHand(swing);
  else if (Goes() && !Placed()) LoseWay(isInTime);
  swing.beat = Goes() || isInTime ? beat : 0;
  swing.degrees = Goes() ? degrees * std::sqrt(m_force) : kQuivers;
  for (SwingsInTime* eye : eyes) eye->beat = swing.beat;
}

// Once, when it has played for a while.
bool StoppedPendulum::HearsNewTune() {
  constexpr float kListens = 1.5f;
  if (std::exchange(m_tune, beside->beat) != beside->beat) m_heard = 0;
  const bool isNew = m_heard < kListens;
  m_heard += TheClock.frame;
  return isNew && m_heard >= kListens && m_tune > 0;
}

void StoppedPendulum::FollowHand(SwingsInTime& swing) {
  const GameCursor* cursor = GameCursor::Input();
  if (!cursor) return;
  const Vec2 hand = cursor->cursorWorldPos - object().Position().xy();
  swing.held = Clamp(std::atan2(hand.x, -hand.y) * 180 / kPi, -degrees, degrees);
  m_force = 0;
  GameEventManager::AddGameEvent<GameEvent_ObjectHeld>({.LevelObject = this});
}

void StoppedPendulum::LoseWay(bool isInTime) {
  constexpr float kAlone = 6, kTogether = 2.5f, kBump = 0.3f;  // seconds, and what a bump takes away
  const float sinceBump = bumped->SinceShoved();
  const bool isBumped = sinceBump < std::exchange(m_sinceBump, sinceBump);
  if (isInTime) m_force = std::min(1.0f, m_force + TheClock.frame);
  else m_force -= TheClock.frame / kAlone + (isBumped ? kBump : 0);
  m_inTime = isInTime && !isBumped ? m_inTime + TheClock.frame : 0;
  if (m_inTime > kTogether) SetPlaced(true);
}
