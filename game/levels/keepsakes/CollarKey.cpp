#include "game/levels/keepsakes/CollarKey.h"

REGISTER_COMPONENT(CollarKey)

bool CollarKey::OnDrop() {
  SlideTo(originObjectPos);
  return false;
}
