#include "tests/engine/example/Latch.h"

#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "tests/engine/example/Hatch.h"

REGISTER_COMPONENT(Latch)

void Latch::Pull() {
  if (isLocked) {
    if (!m_rattle.IsRunning()) m_rattle = Rattle();
  } else if (m_hatch->IsOpen()) {
    m_hatch->Close();
  } else {
    m_hatch->Open();
  }
}

Routine Latch::Rattle() {
  for (int i = 0; i < rattles; ++i) {
    TheTweens.TurnBy(object(), 8, 0.1f, {.ease = Ease::Shake});
    co_await Seconds(0.12f);
  }
}
