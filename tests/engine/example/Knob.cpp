#include "tests/engine/example/Knob.h"

#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "tests/engine/example/Drawer.h"

REGISTER_COMPONENT(Knob)

void Knob::Pull() {
  if (isLocked) {
    if (!m_rattle.IsRunning()) m_rattle = Rattle();
  } else if (m_drawer->IsOpen()) {
    m_drawer->Close();
  } else {
    m_drawer->Open();
  }
}

Routine Knob::Rattle() {
  for (int i = 0; i < rattles; ++i) {
    TheTweens.TurnBy(object(), 8, 0.1f, {.ease = Ease::Shake});
    co_await Seconds(0.12f);
  }
}
