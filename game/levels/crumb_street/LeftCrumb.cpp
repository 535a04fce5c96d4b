#include "game/levels/crumb_street/LeftCrumb.h"

#include "engine/core/Clock.h"
#include "game/behaviours/motion/Hop.h"
#include "game/levels/crumb_street/StreetLevel.h"
#include "game/mechanics/peeling/RemovableObject.h"

REGISTER_COMPONENT(LeftCrumb)

void LeftCrumb::Update() {
  constexpr float pause = 1.8f, height = 0.45f, seconds = 0.35f;
  const auto& crumb = object().Need<RemovableObject>();
  const bool isInTheWay = object().NeedInParents<StreetLevel>().street->IsSolved && !crumb.Placed() && crumb.IsAtRest();
  m_waited = isInTheWay ? m_waited + TheClock.frame : 0;
  if (m_waited < pause) return;
  m_waited = 0;
  Hop(object(), object().LocalPosition().xy(), height, seconds);
}
