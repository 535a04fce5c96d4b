#include "game/interludes/cat/CatEvent.h"

REGISTER_COMPONENT(CatEvent)

void CatEvent::CatEventPerformed() {
  eventDidComplete = true;
  InterludeEventPerformed();
}
