#include "game/mechanics/fire/Wick.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "game/mechanics/fire/Candle.h"
#include "game/mechanics/fire/Match.h"

REGISTER_COMPONENT(Wick)

void Wick::Init(Match* match) {
  m_match = match;
  if (!match) return;
  const Vec3 place = object().Position();
  object().SetPosition({place.x, place.y, match->FlameZ()});
}

void Wick::ShowSmoke() {
  if (Smoke) Smoke->SetTrigger(SMOKE_TRIGGER_NAME);
}

bool Wick::IsInFlame() const {
  // Most hold a match just above a wick, and to the flame of a candle that burns.
  constexpr float reach = 0.6f, aboveWick = 0.4f, ownFlame = 0.9f;
  if (!m_match || !m_match->isBeingHeld || !m_match->IsLit()) return false;
  const Vec2 way = (m_match->Flame->object().Position() - object().Position()).xy();
  const float up = std::clamp(way.y, 0.0f, Candle && Candle->IsLit() ? ownFlame : aboveWick);
  return Length(way - Vec2{0, up}) < reach;
}

void Wick::Update() {
  constexpr float still = 0.25f, patience = 0.2f;  // units, seconds
  const bool isInFlame = IsInFlame(), isLetGo = m_wasInFlame && m_match && !m_match->isBeingHeld;
  m_wasInFlame = isInFlame;
  if (!isInFlame && !isLetGo) m_hasCaught = false;
  if (!isInFlame) m_rests = 0;
  else if (const Vec2 place = m_match->object().Position().xy(); Length(place - m_flameAt) > still)
    m_flameAt = place, m_rests = 0;
  else m_rests += TheClock.frame;
  if (m_hasCaught || !Candle || (m_rests < patience && !isLetGo)) return;
  m_hasCaught = true;
  if (m_match->IsLit()) Candle->SetFlameType(m_match->FlameType(), true);
}
