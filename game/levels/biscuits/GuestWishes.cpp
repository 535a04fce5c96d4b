#include "game/levels/biscuits/GuestWishes.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/motion/Think.h"
#include "game/levels/biscuits/Envies.h"
#include "game/levels/biscuits/WantsItsShare.h"

REGISTER_COMPONENT(GuestWishes)

bool GuestWishes::IsAnythingMissed() const {
  return std::ranges::any_of(guests, [](const Envies* guest) { return guest->Missed(); });
}

bool GuestWishes::IsDue() const { return cat->HasIt() && Beckons::IsDue() && IsAnythingMissed(); }

void GuestWishes::Beckon() {
  if (!IsAnythingMissed()) return;
  while (!guests[m_next % guests.size()]->Missed()) ++m_next;
  const Envies& guest = *guests[m_next++ % guests.size()];
  wish->sprite = guest.Missed()->Get<SpriteRenderer>()->sprite;
  Think(*object().Get<Animator>(), guest.object().Position().xy());
}
