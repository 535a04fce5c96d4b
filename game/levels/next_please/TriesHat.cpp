#include "game/levels/next_please/TriesHat.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/peeling/Pluckables.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(TriesHat)

void TriesHat::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(hair->pluckObjects, this, &TriesHat::LeafPlaced);
}

void TriesHat::LeafPlaced(LevelObject&) {
  const auto left = std::ranges::count_if(*hair->pluckObjects, [](const LevelObject* leaf) { return !leaf->Placed(); });
  if (left == 1) object().Need<Animator>().SetTrigger("Tries");
}
