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
void Nut::OnLatePickup() {
  if (renderer && alarmed) renderer->sprite = alarmed;
}
