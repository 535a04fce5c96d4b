#include "game/levels/nutshells/Nut.h"

#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(Nut)

void Nut::Started() {
  BreakableObject::Started();
  constexpr float seconds = 0.8f, upwards = 3.5f;
  if (leapsOut && rigidbody) rigidbody->SetVelocity({-object().Position().x / seconds, upwards});
}

// Until it lands, which shows how it is then.
void Nut::OnLatePickup() { LookAlarmed(true); }

void Nut::LookAlarmed(bool isAlarmed) {
  if (renderer && alarmed && !IsBroken()) renderer->sprite = isAlarmed ? alarmed : crackedSprites[numOfDrops()];
}

void Nut::OnSurfaceCollision(Collider& surface) {
  BreakableObject::OnSurfaceCollision(surface);
  if (crack && IsBroken()) crack->SetActive(false);
  constexpr float leastSeen = 0.25f;
  if (IsBroken() || !crack || Strain() <= std::max(m_hardest, leastSeen)) return;
  if (m_hardest == 0) m_crackSize = crack->LocalScale();
  m_hardest = Strain();
  crack->SetActive(true);
  TheTweens.Scale(*crack, {m_crackSize.x * m_hardest, m_crackSize.y * (0.5f + m_hardest / 2), 1}, 0.15f);
}
