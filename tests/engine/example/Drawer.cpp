#include "tests/engine/example/Drawer.h"

#include "engine/core/Tweens.h"
#include "tests/engine/example/Knob.h"

REGISTER_COMPONENT(Drawer)

void Drawer::Started() {
  m_closedPlace = object().LocalPosition();
  for (Knob* knob : knobs) knob->SetDrawer(this);
}

void Drawer::Open() {
  constexpr Vec3 directions[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
  m_isOpen = true;
  SlideTo(m_closedPlace + directions[static_cast<int>(side)] * openDistance);
}

void Drawer::Close() {
  m_isOpen = false;
  SlideTo(m_closedPlace);
}

void Drawer::SlideTo(Vec3 place) {
  TheTweens.Cancel(m_slide);
  m_slide = TheTweens.MoveLocal(object(), place, slideSeconds, {.ease = Ease::OutBack, .overshoot = 0.5f});
}
