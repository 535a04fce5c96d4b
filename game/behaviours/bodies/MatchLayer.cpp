/*
 * Copies the layer each frame; switching doLayerSwap off keeps the last one.
 */
#include "game/behaviours/bodies/MatchLayer.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(MatchLayer)

void MatchLayer::Update() {
  if (doLayerSwap && objectToMatch) object().SetLayer(objectToMatch->Layer());
}
