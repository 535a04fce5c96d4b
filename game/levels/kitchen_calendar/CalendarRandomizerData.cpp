#include "game/levels/kitchen_calendar/CalendarRandomizerData.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/kitchen_calendar/StickerBook.h"

REGISTER_COMPONENT(CalendarRandomizerData)
