#include "game/levels/moving_boxes/BoxLabel.h"

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Search.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/StickerObject.h"

REGISTER_COMPONENT(BoxLabel)

void BoxLabel::Enabled() { GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(this, &BoxLabel::Placed); }

// What lies where this one goes moves up, or it would be hidden.
void BoxLabel::Placed(StickerObject& sticker) {
  if (!sticker.IsSticking()) return;
  constexpr float height = 1.3f, apart = 0.3f;
  const Vec3 place = object().Parent()->Position();
  float up = height;
  for (const auto* other : Helpers::FindComponentsInSiblings<StickerObject>(object())) {
    const Vec3 at = other->object().Position();
    if (!other->pluckObj || Length((at - place).xy()) >= height) continue;
    other->pluckObj->MoveObjectToPosition({at.x, place.y + up, at.z}, 0.25f, Ease::OutCubic);
    up += apart;
  }
}

void BoxLabel::LateUpdate() {
  const auto* sticker = object().Get<StickerObject>();
  if (!sticker || !sticker->renderer || !sticker->pluckObj) return;
  const bool isPulledAt = sticker->pluckObj->isBeingHeld && !sticker->pluckObj->plucked;
  const bool isFlat = sticker->Placed() || sticker->pluckObj->isBeingHeld;
  sticker->renderer->sprite = isPulledAt ? peeled : isFlat ? flat : curled;
}
