/*
 * Sets its place anew in each frame from the part of the song's step that has passed, so nothing
 * adds up.
 */
#include "game/levels/piano_practice/FeelsTheBeat.h"

#include <cmath>

#include "engine/core/SceneObject.h"
#include "game/audio/SongClock.h"

REGISTER_COMPONENT(FeelsTheBeat)

void FeelsTheBeat::Started() { m_place = object().LocalPosition(); }

void FeelsTheBeat::Update() {
  const float since = SongClock::Get().PartOfStep();
  // Full on the beat, then one and a half swings that die away.
  const float jump = std::exp(-6 * since) * HeadingOf(540 * since).cos;
  const float lifted = lifts * HeadingOf(180 * since).sin;
  object().SetLocalPosition(m_place + Vec3(by * jump + Vec2{0, lifted}));
}
