/*
 * Copies the layer in LateUpdate, after changes made in Update.
 */
#include "game/behaviours/bodies/SyncLayer.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(SyncLayer)

void SyncLayer::LateUpdate() {
  if (objectToSync) object().SetLayer(objectToSync->Layer());
}
