#include "game/levels/kitchen_calendar/CalendarRandomizerData.h"

#include "engine/core/SceneObject.h"
#include "game/levels/kitchen_calendar/StickerBook.h"

REGISTER_COMPONENT(CalendarRandomizerData)
