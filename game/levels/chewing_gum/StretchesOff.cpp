#include "game/levels/chewing_gum/StretchesOff.h"

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/render/LineRenderer.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(StretchesOff)

void StretchesOff::LateUpdate() {
  const GameCursor* hand = GameCursor::Input();
  const bool wasTaken = std::exchange(m_isTaken, hand && hand->IsHolding(object()));
  if (m_isTaken && !wasTaken) m_stuck = object().Position().xy(), m_holds = true;
  const float length = m_isTaken ? Length(hand->cursorWorldPos - m_stuck) : longest;
  m_holds = m_holds && length < longest;
  thread->object().SetActive(m_holds);
  if (!m_holds) return;
  constexpr float thick = 0.7f, thin = 0.1f;
  const float left = 1 - length / longest;
  thread->points = {Vec3(m_stuck), Vec3(hand->cursorWorldPos)};
  thread->startWidth = Lerp(thin, thick, left);
  thread->endWidth = Lerp(thin, thick, left * left);
}
