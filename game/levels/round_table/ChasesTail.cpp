#include "game/levels/round_table/ChasesTail.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(ChasesTail)

void ChasesTail::Started() {
  for (const SceneObject* leg : legs) m_rests.push_back(leg->LocalRotation());
  m_before = ring->object().LocalRotation();
  Show(running);
}

void ChasesTail::Show(SceneObject* pose) {
  for (SceneObject* each : {&*running, &*washing, &*asleep}) each->SetActive(each == pose);
  if (pose != running) pose->SetRotation(0);
}

// Whoever only touches it sees that it would run.
void ChasesTail::StartAtATouch(float turned) {
  constexpr float kStill = 3, kStart = -40;  // degrees
  m_turnedInHand += turned;
  const bool wasHeld = std::exchange(m_isHeld, ring->isBeingInteractedWith);
  if (m_isHeld && !wasHeld) m_turnedInHand = 0;
  if (wasHeld && !m_isHeld && m_turnedInHand < kStill && !ring->Placed())
    ring->Turn(kStart, {.time = 0.5f, .type = Ease::OutQuad});
}

void ChasesTail::LateUpdate() {
  if (!ring || TheClock.frame <= 0) return;
  const float now = ring->object().LocalRotation(), turned = ShorterTurn(std::exchange(m_before, now), now);
  const float speed = std::abs(turned) / TheClock.frame;
  StartAtATouch(std::abs(turned));
  constexpr float kWalks = 15;  // degrees a second
  if (ring->Placed() && speed < kWalks && !ring->manager->IsAnimating()) return Show(asleep);
  m_stoodFor = speed < kWalks ? m_stoodFor + TheClock.frame : 0;
  m_hasRun |= speed >= kWalks;
  if (m_hasRun && m_stoodFor > patience) return Show(washing);
  if (speed < kWalks) return;
  Show(running);
  // It runs by the clock; the other way round it is seen in a mirror.
  running->SetLocalScale({turned < 0 ? 1.0f : -1.0f, 1, 1});
  m_way += std::abs(turned);
  for (std::size_t i = 0; i < legs.size(); ++i) {
    const float swing = swings * HeadingOf(180 * m_way / stride).sin;
    legs[i]->SetLocalRotation(m_rests[i] + (i % 2 ? swing : -swing));
  }
}
