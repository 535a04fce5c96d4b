#include "game/mechanics/dance/pieces/KaleidescopeDrag.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(KaleidescopeDrag)

// The strips lie over each other, so the hand may have got another one than it sees.
bool KaleidescopeDrag::MayTake(Vec2 hand) const {
  const std::vector<SpokePiece*> strips = Kind();
  return std::any_of(strips.begin(), strips.end(), [hand](const SpokePiece* strip) {
    const auto* mask = strip->object().GetInParents<SpriteMask>();
    const auto* area = mask ? mask->object().Get<Collider>() : nullptr;
    return (!area || area->ShapeContains(hand)) && (!strip->collider || strip->collider->ShapeContains(hand));
  });
}

float KaleidescopeDrag::Limited(float place) const {
  return renderer && renderer->sprite ? std::min(place, renderer->sprite->Units().y - minRadius) : place;
}
