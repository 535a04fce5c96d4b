#include "game/levels/cups_and_saucers/LeansUntilMatched.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/audio/ObjectSFX.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(LeansUntilMatched)

void LeansUntilMatched::LateUpdate() {
  constexpr float closeEnough = 0.5f, lands = 0.16f;  // units; seconds in which that is heard first
  const auto* thing = object().Get<DragObjectBase>();
  const bool isHeld = thing && thing->isBeingHeld;
  const bool isMatched = match && std::abs(match->Position().x - object().Position().x) < closeEnough;
  m_lean = Approach(m_lean, isHeld || isMatched ? 0 : 1, TheClock.frame);
  m_straight = isMatched && !isHeld && m_lean < 0.02f ? m_straight + TheClock.frame : 0;
  const bool isRight = m_straight > lands;  // and not only on its way past
  if (isRight && !m_isRight && thing && thing->objectSFX) thing->objectSFX->Placed();
  m_isRight = isRight;
}

void LeansUntilMatched::Surround(DrawOrder&, Surroundings& around) const {
  around.Shift(TurnAbout(around.place(foot), degrees * m_lean));
}
