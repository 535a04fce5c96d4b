#include "game/levels/muddy_boots/EagerForBoots.h"

#include "engine/animation/Animator.h"
#include "engine/core/Tweens.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/cleaning/DirtyObject.h"

REGISTER_COMPONENT(EagerForBoots)

static bool AreClean(const std::vector<Ref<DirtyObject>>& things) {
  return std::ranges::all_of(things, [](const DirtyObject* it) { return it->DirtyIndex() == 0; });
}

void EagerForBoots::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(boots, this, &EagerForBoots::BootChanged);
}

void EagerForBoots::BootChanged(LevelObject&) {
  constexpr float seconds = 0.5f;  // in which one long stroke may still reach her paws
  if (AreClean(boots)) TheTweens.Call(seconds, {this, &EagerForBoots::Try}, {.on = &object()});
}

void EagerForBoots::Try() {
  if (AreClean(boots) && !AreClean(paws)) object().Need<Animator>().SetTrigger("Tries On");
}

void EagerForBoots::Soil() {
  for (DirtyObject* boot : boots) boot->Dirty();
}
