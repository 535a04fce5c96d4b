#include "game/levels/odd_socks/OpensAgain.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/storage/Drawer.h"

REGISTER_COMPONENT(OpensAgain)

void OpensAgain::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(drawers, this, &OpensAgain::HasMoved);
}

bool OpensAgain::IsWrong(const Drawer& drawer) {
  return std::ranges::any_of(drawer.ContainedObjects, [](const LevelObject* content) {
    const auto* thing = dynamic_cast<const DragObject*>(content);
    return thing && thing->wasInteractedWith && !thing->Placed() && thing->IsAtRest();
  });
}

Drawer* OpensAgain::FirstWrong() const {
  const auto wrong = std::ranges::find_if(drawers, [](const Drawer* drawer) { return drawer && IsWrong(*drawer); });
  return wrong != drawers.end() ? static_cast<Drawer*>(*wrong) : nullptr;
}

static Answers* KnobOf(const Drawer& drawer) { return drawer.object().Child("Knob")->Get<Answers>(); }

void OpensAgain::Show() { KnobOf(*FirstWrong())->Answer(); }

void OpensAgain::HasMoved(Drawer& drawer) {
  if (drawer.Closed() && IsWrong(drawer)) drawer.OpenDrawer({KnobOf(drawer), &Answers::Answer});
}
