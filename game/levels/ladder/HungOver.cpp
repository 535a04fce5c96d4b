#include "game/levels/ladder/HungOver.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(HungOver)

void HungOver::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(rail->object(), this, &HungOver::Drop);
}

void HungOver::Drop(LevelObject&) { object().Need<Animator>().SetBool("Dropped", true); }
