#include "game/levels/geranium/WitheredStalk.h"

#include "engine/core/Clock.h"
#include "game/mechanics/peeling/PluckObject.h"

REGISTER_COMPONENT(WitheredStalk)

void WitheredStalk::Created() { m_fullSize = object().LocalScale(); }

void WitheredStalk::LateUpdate() {
  m_length = Approach(m_length, leaf && leaf->plucked ? 0 : 1, TheClock.frame, 5);
  object().SetLocalScale(m_fullSize * m_length);
}
