#include "game/levels/biscuits/GuestWishes.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/biscuits/Envies.h"

REGISTER_COMPONENT(GuestWishes)

bool GuestWishes::Holds() const {
  return std::ranges::any_of(guests, [](const Envies* guest) { return guest->Missed(); });
}

void GuestWishes::Show() {
  while (!guests[m_next % guests.size()]->Missed()) ++m_next;
  const Envies& guest = *guests[m_next++ % guests.size()];
  wish->sprite = guest.Missed()->Need<SpriteRenderer>().sprite;
  object().SetPosition(Vec3(guest.object().Position().xy()));
}
