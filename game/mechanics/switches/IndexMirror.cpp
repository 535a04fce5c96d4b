/*
 * Copies each announced index of the source's object to the target, which still applies its own
 * lock, range and iteration rules in SetIndex.
 */
#include "game/mechanics/switches/IndexMirror.h"

#include "game/events/GameEventManager.h"
#include "game/mechanics/switches/IndexedAttribute.h"

REGISTER_COMPONENT(IndexMirror)

void IndexMirror::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectStateChange>(this, &IndexMirror::StateChanged);
}

void IndexMirror::StateChanged(GameEventData& data) {
  if (SourceIndexAttribute && TargetIndexAttribute && SourceIndexAttribute->IsAttachedToObject(data.LevelObject))
    TargetIndexAttribute->SetIndex(data.Index);
}
