#include "game/levels/bowls/SwaysInPile.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "game/mechanics/piles/DraggablesStacked.h"

REGISTER_COMPONENT(SwaysInPile)

static float Width(const DragObjectBase& thing) {
  return thing.collider ? thing.collider->WorldBounds().extents.x * 2 : 0;
}

void SwaysInPile::LateUpdate() {
  m_since = std::min(m_since + TheClock.frame, kSwaying + kPause);
  const auto* thing = object().Get<DragObjectBase>();
  const auto* puzzle = object().GetInParents<DraggablesStacked>();
  if (!thing || !puzzle) return;
  DragObjectBase* below = nullptr;
  for (const DraggablesStacked::Pile& pile : puzzle->Piles())
    if (const int index = pile->IndexOf(thing); index > 0) below = (*pile)[index - 1];
  const bool isRestless = m_since == kSwaying + kPause && puzzle->HoldsEverythingInOnePile() &&
                          !puzzle->CheckStackIsSolved(*puzzle->Piles()[0]);
  if (below && (m_below != below || isRestless) && Width(*below) < Width(*thing)) m_since = 0;
  m_below = below;
}

Affine SwaysInPile::Sway() const {
  const auto* carrier = m_below ? m_below->object().Get<SwaysInPile>() : nullptr;
  const Affine below = carrier ? carrier->Sway() : Affine();
  const float swayed = std::min(1.0f, m_since / kSwaying);
  if (swayed == 1) return below;
  const float angle = degrees * (1 - swayed) * (1 - swayed) * std::sin(swayed * 4 * kPi);
  return below * TurnAbout(object().Position().xy() + foot, angle);
}

void SwaysInPile::Surround(DrawOrder&, Surroundings& around) const { around.Shift(Sway()); }
