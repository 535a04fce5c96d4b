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
  object().Need<SwingsInTime>().held.reset();
}

void StoppedPendulum::LetGo() {
  m_isHeld = false;
  Push();
  m_inTime = 0;
  if (objectSFX) objectSFX->Dropped();
}

void StoppedPendulum::Update() {
  constexpr float kQuivers = 4.5f;
  SwingsInTime& swing = object().Need<SwingsInTime>();
  const bool isInTime = beside->beat == beat;
  swing.held.reset();
  if (IsMovedByTune() && !m_isHeld && !Placed()) Push();
  if (m_isHeld) FollowHand(swing);
  else if (Goes() && !Placed()) LoseWay(isInTime);
  swing.beat = beat;
  swing.songBeats = Goes() && !isInTime ? std::optional((TheClock.now + m_ahead) / beat) : std::nullopt;
  swing.degrees = Goes() ? degrees * std::sqrt(m_force) : kQuivers;
  for (SwingsInTime* eye : eyes) eye->beat = swing.beat;
}

bool StoppedPendulum::IsMovedByTune() {
  constexpr float kListens = 1, kKnowsItsOwn = 0.3f;  // seconds
  if (std::exchange(m_tune, beside->beat) != beside->beat) m_waits = m_tune == beat ? kKnowsItsOwn : kListens;
  m_waits -= TheClock.frame;
  return m_tune > 0 && m_waits <= 0;
}

// Out of time with whoever is beside it, it would meet them sooner or later: it does at their next beat.
void StoppedPendulum::Push() {
  constexpr float kPause = 8;                     // seconds until the next: it has stood still for a while
  constexpr double kTheirs = 1.5, kItsOwn = 2.5;  // beats, at the end of a swing towards the other
  m_force = 1;
  m_waits = kPause;
  m_ahead = 0;
  if (m_tune == 0 || m_tune == beat) return;
  const double theirs = beside->songBeats.value_or(TheClock.now / m_tune);
  double meets = std::fmod(kTheirs + 2 - std::fmod(theirs, 2), 2) * m_tune;
  if (meets < beat / 2) meets += 2 * m_tune;  // it has to swing out first
  m_ahead = kItsOwn * beat - meets - TheClock.now;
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
  constexpr float kAlone = 6, kTogether = 1.5f, kBump = 0.3f;  // seconds, and what a bump takes away
  const float sinceBump = bumped->SinceShoved();
  const bool isBumped = sinceBump < std::exchange(m_sinceBump, sinceBump);
  if (isInTime) m_force = std::min(1.0f, m_force + TheClock.frame);
  else m_force -= TheClock.frame / kAlone + (isBumped ? kBump : 0);
  m_inTime = isInTime && !isBumped ? m_inTime + TheClock.frame : 0;
  if (m_inTime > kTogether) SetPlaced(true);
}
