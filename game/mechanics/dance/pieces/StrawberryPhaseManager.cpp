/*
 * Takes a late ring through its phases as the solver of that ring. Enter sets it up once
 * transitionInAfterPhase is placed, and CheckIsSolved then moves currState on and changes what the
 * hand may do: pull, turn, pull again. The last pull ends in Leave. Try shows a hint that fits the
 * phase.
 */
#include "game/mechanics/dance/pieces/StrawberryPhaseManager.h"

#include <cmath>

#include "engine/core/Log.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(StrawberryPhaseManager)

void StrawberryPhaseManager::Started() {
  m_strawberries = object().Get<RadialObject>();
  if (!m_strawberries) return LogError("Need to attach radial object to strawberry state management.");
  m_strawberries->solver = this;
}

void StrawberryPhaseManager::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(transitionInAfterPhase, this, &StrawberryPhaseManager::Enter);
}

void StrawberryPhaseManager::Enter(LevelObject&) {
  // Entering twice would throw a ring already in play back to its first phase.
  if (!m_strawberries || currState != StrawberryState::NOT_PRESENT) return;
  currState = StrawberryState::MOVE_AWAY_FROM_CENTER;
  m_strawberries->entranceTiming = 0;
  m_strawberries->humanAdjustableRadius = true;
  m_strawberries->humanAdjustableAngle = false;
  m_strawberries->Init();
}

// They belong to nobody yet, and can be turned: a little way to where they would, and back.
void StrawberryPhaseManager::PointOut(float off) {
  // Ten degrees in the direction of off: -4 gives -10, and 0 gives 10. The way back starts when
  // the way there has ended, so the angle comes out unchanged.
  const float way = std::copysign(10.0f, off);
  const TweenDescription there{.time = 0.2f}, back{.time = 0.35f, .type = Ease::OutBack};
  m_strawberries->Turn(way, there, {this, [this, way, back] { m_strawberries->Turn(-way, back); }});
}

// Each has its place, and can be taken away with it.
void StrawberryPhaseManager::PointOutwards() {
  constexpr float kWay = 0.35f, kSeconds = 0.25f;
  // From a radius of 4 they go to 4.35, and a quarter of a second later back to 4.
  const float from = m_strawberries->radius, to = from + kWay;
  m_strawberries->SettleRadius(to);
  auto back = [this, from, to] {
    if (m_strawberries && m_strawberries->radius == to) m_strawberries->SettleRadius(from);  // no hand has them
  };
  TheTweens.Call(kSeconds, {this, back});
}

float StrawberryPhaseManager::Off() const {
  constexpr float kSixth = 60;
  // The turn still missing to the nearest right angle, between -30 and 30. With a target of 0 and
  // a rotation of 50 it is 10, which leads to 60.
  return std::remainder(targetAngle - m_strawberries->object().LocalRotation(), kSixth);
}

bool StrawberryPhaseManager::IsInVain() const {
  return currState != StrawberryState::NOT_PRESENT && !isSolved && !m_strawberries->manager->IsAnimating();
}

void StrawberryPhaseManager::Try() {
  if (currState == StrawberryState::ROTATE) PointOut(Off());
  else PointOutwards();
}

void StrawberryPhaseManager::Leave() {
  isSolved = true;
  // The nearest right angle: with a target of 0, a ring at 125 is 5 too far and gets 120. It is
  // set before the ring is told that it is placed.
  m_strawberries->successAngle = m_strawberries->object().LocalRotation() + Off();
  m_strawberries->RadialSetPlaced();
}

bool StrawberryPhaseManager::CheckIsSolved(LevelObject&) {
  RadialObject& ring = *m_strawberries;
  // One chain of cases, so a call moves at most one phase on, even if the ring is already far
  // enough out for the next.
  if (currState == StrawberryState::MOVE_TO_END && ring.radius >= outsideRadius) {
    Leave();
  } else if (currState == StrawberryState::ROTATE && std::abs(Off()) < acceptableErrorRange) {
    currState = StrawberryState::MOVE_TO_END;
    // Makes up for what the error range let pass: at 52 degrees with a target of 0, it turns the
    // last 8.
    ring.Turn(Off(), ring.SettlingTween());
    ring.humanAdjustableRadius = true;
    ring.humanAdjustableAngle = false;
    ring.humanMaxRadius = 100;
    if (auto* sounds = ring.object().Get<ObjectSFX>()) sounds->Placed();
  } else if (currState == StrawberryState::MOVE_AWAY_FROM_CENTER && ring.radius >= targetInitialRad) {
    currState = StrawberryState::ROTATE;
    // Pulled too far, to 4.6 say, the ring comes back to 4, and turning starts from a known
    // radius.
    ring.SettleRadius(targetInitialRad);
    ring.humanAdjustableRadius = false;
    ring.humanAdjustableAngle = true;
  }
  if (auto* again = object().Get<TriesAgain>(); again && !isSolved) again->Ask();
  return isSolved;
}
