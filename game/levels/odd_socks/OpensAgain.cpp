#include "game/levels/odd_socks/OpensAgain.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/behaviours/looks/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/storage/Drawer.h"

REGISTER_COMPONENT(OpensAgain)

void OpensAgain::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(drawers, this, &OpensAgain::HasMoved);
}

void OpensAgain::HasMoved(Drawer& drawer) {
  auto isWrong = [](const LevelObject* content) {
    const auto* thing = dynamic_cast<const DragObject*>(content);
    return thing && thing->wasInteractedWith && !thing->Placed();
  };
  if (!drawer.Closed() || std::ranges::none_of(drawer.ContainedObjects, isWrong)) return;
  drawer.OpenDrawer({drawer.object().GetInChildren<Answers>(), &Answers::Answer});
}
