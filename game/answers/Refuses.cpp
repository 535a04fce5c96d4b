#include "game/answers/Refuses.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ExpectedName.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Beckons.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(Refuses)

Animator* Refuses::Feeler() const { return animator ? &*animator : object().Get<Animator>(); }

void Refuses::Started() {
  if (after > 0) ExpectNoSlipOf(Feeler(), trigger, *this);
}

void Refuses::Enabled() {
  if (after > 0) GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(things, this, &Refuses::Dropped);
}

void Refuses::PhysicsStep() {
  const auto* area = object().Get<Collider>();
  const auto* own = object().Get<DragObjectBase>();
  const auto* level = object().GetInParents<Level>();
  const auto* entry = object().GetInParents<LevelInterface>();
  if (entry && entry->IsTransitioning()) return;
  if (after > 0 || !area || (own && !own->IsAtRest())) return;
  if (level && level->conditionMet) return;  // an ending lays it as it likes
  for (DragObjectBase* thing : things) {
    if (!thing || thing->isBeingHeld || thing->IsSliding() || thing->IsSnapping()) continue;
    if (sparesPlaced && thing->Placed()) continue;
    const bool beganThere = !thing->wasInteractedWith && area->Contains(thing->originObjectPos.xy());
    if (beganThere) continue;
    if (own && thing->renderer->sortingOrder < own->renderer->sortingOrder) continue;  // it lies below
    const Vec2 at = thing->object().Position().xy();
    if (!area->IsLive() || Length(area->ClosestPoint(at) - at) > beside) continue;
    thing->SlideOutOf(*area);
    auto* animator = thing->object().Get<Animator>();
    if (animator && !hint.empty()) animator->SetTrigger(hint);
    Beckons::AskAll(objectors);
  }
}

// ---- Felt first

bool Refuses::HasIt(const DragObjectBase& thing) const {
  const auto* area = object().Get<Collider>();
  return area && !thing.isBeingHeld && !thing.IsSliding() && !thing.Placed() &&
         area->Contains(thing.object().Position().xy());
}

void Refuses::Dropped(DragObjectBase& thing) {
  if (!HasIt(thing)) return;
  // Unless the hand lets go of it there, it may stay where it is at home, or where what has its place now came from.
  const bool isHome = thing.object().Position().xy() == thing.originObjectPos.xy();
  if (!thing.isActive && (isHome || !thing.wasInteractedWith)) return;
  if (Animator* feels = Feeler()) feels->SetTrigger(trigger);
  constexpr float untilPlaced = 0.05f;  // what has gone into its place may stay there
  auto tellWhy = [this, given = Ref(&thing)] {
    if (given && HasIt(*given)) Beckons::AskAll(objectors);
  };
  TheTweens.Call(untilPlaced, {this, tellWhy}, {.on = &object()});
  auto giveBack = [this, given = Ref(&thing)] {
    if (given && HasIt(*given)) given->SlideOutOf(object().Need<Collider>());
  };
  TheTweens.Call(after, {this, giveBack}, {.on = &object()});
}
