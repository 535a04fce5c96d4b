/*
 * Narrows the range of a mask to the layer and order of one picture, each frame anew, so that a
 * later change of its sorting is followed.
 */
#include "game/mechanics/dance/children/MaskSynchronizer.h"

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(MaskSynchronizer)

void MaskSynchronizer::LateUpdate() {
  auto* mask = object().Get<SpriteMask>();
  if (!mask || !spriteToMask) return;
  mask->hasRange = true;
  mask->backLayer = mask->frontLayer = spriteToMask->sortingLayer;
  mask->backOrder = mask->frontOrder = spriteToMask->sortingOrder;
}
