#include "game/levels/power_cut/Wick.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/levels/power_cut/Candle.h"
#include "game/levels/power_cut/Match.h"

REGISTER_COMPONENT(Wick)

void Wick::Init(const Match* match) {
  m_matchFlame = match ? match->Flame : nullptr;
  if (!m_matchFlame) return;
  const Vec3 place = object().Position();
  object().SetPosition({place.x, place.y, match->FlameZ()});
}

void Wick::ShowSmoke() {
  if (Smoke) Smoke->SetTrigger(SMOKE_TRIGGER_NAME);
}

void Wick::TriggerBegin(Collider& other) {
  if (Candle && m_matchFlame && other.object().Get<Flame>() == m_matchFlame)
    Candle->SetFlameType(m_matchFlame->FlameType, true);
}
