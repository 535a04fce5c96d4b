#include "game/levels/moving_boxes/CurlsUntilRight.h"

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/StickerObject.h"

REGISTER_COMPONENT(CurlsUntilRight)

void CurlsUntilRight::LateUpdate() {
  const auto* sticker = object().Get<StickerObject>();
  if (!sticker || !sticker->renderer || !sticker->pluckObj) return;
  const bool isPulledAt = sticker->pluckObj->isBeingHeld && !sticker->pluckObj->plucked;
  const bool isFlat = sticker->Placed() || sticker->pluckObj->isBeingHeld;
  sticker->renderer->sprite = isPulledAt ? peeled : isFlat ? flat : curled;
}
