#include "tests/engine/example/Hatch.h"

#include "engine/core/Tweens.h"
#include "tests/engine/example/Latch.h"

REGISTER_COMPONENT(Hatch)

void Hatch::Started() {
  m_closedPlace = object().LocalPosition();
  for (Latch* latch : latches) latch->SetHatch(this);
}

void Hatch::Open() {
  constexpr Vec3 directions[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
  m_isOpen = true;
  SlideTo(m_closedPlace + directions[static_cast<int>(side)] * openDistance);
}

void Hatch::Close() {
  m_isOpen = false;
  SlideTo(m_closedPlace);
}

void Hatch::SlideTo(Vec3 place) {
  TheTweens.Cancel(m_slide);
  m_slide = TheTweens.MoveLocal(object(), place, slideSeconds, {.ease = Ease::OutBack, .overshoot = 0.5f});
}
