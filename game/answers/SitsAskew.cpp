#include "game/answers/SitsAskew.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(SitsAskew)

void SitsAskew::LateUpdate() {
  const auto* thing = object().Get<DragObject>();
  const bool isWrong = thing && thing->isMisfit && thing->IsAtRest();
  m_since = isWrong ? m_since + TheClock.frame : 0;
  m_lean = Approach(m_lean, isWrong ? 1 : 0, TheClock.frame);
}

void SitsAskew::Surround(DrawOrder&, Surroundings& around) const {
  if (m_lean < 0.001f) return;
  constexpr float calming = 2.5f, swings = 9;  // a second
  const float rocking = std::exp(-calming * m_since) * std::cos(swings * m_since);
  const auto* thing = object().Get<DragObject>();
  const SceneObject* hangsBy = thing && thing->snapObjectToSelectionPoint ? thing->selectionPoint : nullptr;
  const Vec2 about = (hangsBy ? hangsBy : &object())->Position().xy();
  const float further = ShorterTurn(0, object().Rotation()) < 0 ? -1 : 1;  // or what hangs slanted would look straight
  around.Shift(TurnAbout(about, further * degrees * m_lean * (m_since > 0 ? 1 - rocking : 1)));
}
