#include "game/levels/bowls/SwaysOnSmaller.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "game/mechanics/piles/DraggablesStacked.h"

REGISTER_COMPONENT(SwaysOnSmaller)

static float Width(const DragObjectBase& thing) {
  return thing.collider ? thing.collider->WorldBounds().extents.x * 2 : 0;
}

void SwaysOnSmaller::LateUpdate() {
  m_since = std::min(m_since + TheClock.frame, kSeconds + kPause);
  const auto* thing = object().Get<DragObjectBase>();
  const auto* puzzle = object().GetInParents<DraggablesStacked>();
  if (!thing || !puzzle) return;
  DragObjectBase* below = nullptr;
  for (const DraggablesStacked::Pile& pile : puzzle->Piles())
    if (const int index = pile->IndexOf(thing); index > 0) below = (*pile)[index - 1];
  const bool isRestless = m_since == kSeconds + kPause && puzzle->HoldsEverythingInOnePile() && !puzzle->IsSolved;
  if (below && (m_below != below || isRestless) && Width(*below) < Width(*thing)) m_since = 0;
  m_below = below;
}

Affine SwaysOnSmaller::Sway() const {
  const auto* carrier = m_below ? m_below->object().Get<SwaysOnSmaller>() : nullptr;
  const Affine below = carrier ? carrier->Sway() : Affine();
  if (m_since >= kSeconds) return below;
  const float part = m_since / kSeconds, calming = (1 - part) * (1 - part);
  const float angle = degrees * calming * std::sin(part * 4 * kPi);
  return below * TurnAbout(object().Position().xy() + foot, angle);
}

void SwaysOnSmaller::Surround(DrawOrder&, Surroundings& around) const { around.Shift(Sway()); }
