#include "game/behaviours/bodies/GivesBack.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "game/behaviours/motion/Beckons.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(GivesBack)

void GivesBack::Enabled() { GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(things, this, &GivesBack::Dropped); }

bool GivesBack::HasIt(const DragObjectBase& thing) const {
  const auto* area = object().Get<Collider>();
  return area && !thing.isBeingHeld && !thing.IsSliding() && !thing.Placed() &&
         area->Contains(thing.object().Position().xy());
}

void GivesBack::Dropped(DragObjectBase& thing) {
  if (!HasIt(thing)) return;
  if (Animator* moves = animator ? &*animator : object().Get<Animator>()) moves->SetTrigger(trigger);
  constexpr float untilPlaced = 0.05f;  // what has gone into its place is no longer given back
  auto tellWhy = [this, given = Ref(&thing)] {
    if (given && HasIt(*given)) Beckons::AskAll(objectors);
  };
  TheTweens.Call(untilPlaced, {this, tellWhy}, {.on = &object()});
  auto giveBack = [this, given = Ref(&thing)] {
    if (given && HasIt(*given)) given->SlideOutOf(*object().Get<Collider>());
  };
  TheTweens.Call(after, {this, giveBack}, {.on = &object()});
}
