#include "game/mechanics/storage/Basket.h"

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(Basket)

void Basket::TriggerBegin(Collider& other) {
  auto* thing = other.object().Get<DragObjectBase>();
  if (!m_canTrigger || !thing || !Helpers::Contains(basketObjects, thing) || Helpers::Contains(m_movingObjects, thing))
    return;
  m_movingObjects.push_back(thing);
  m_canTrigger = !delayNextTrigger;
}

void Basket::TriggerEnd(Collider& other) {
  if (const auto* thing = other.object().Get<DragObjectBase>()) LetGo(thing);
}

void Basket::LetGo(const DragObjectBase* thing) {
  if (std::erase(m_movingObjects, thing) && delayNextTrigger)
    TheTweens.Call(delayLength, {this, [this] { m_canTrigger = true; }});
}

bool Basket::IsInside(const DragObjectBase& thing) const {
  return basketFloor && basketFloor->Contains(thing.object().Position().xy());
}

void Basket::PhysicsStep() {
  constexpr float placedMass = 0.1f;
  for (DragObjectBase* thing : basketObjects) {
    if (!thing) continue;
    Helpers::IgnoreCollision(thing->collider, basketRim, !IsInside(*thing));
    if (thing->Placed() && thing->rigidbody) thing->rigidbody->SetMass(placedMass);
    if (!thing->isBeingHeld && IsInside(*thing)) KeepAboveBottom(*thing);
  }
  for (DragObjectBase* thing : std::vector(m_movingObjects)) {
    if (!thing || IsInside(*thing)) LetGo(thing);
    else Nudge(*thing);
  }
}

// Also what was let go too low, or is pressed down by others.
void Basket::KeepAboveBottom(DragObjectBase& thing) const {
  constexpr float tolerance = 0.05f;  // as far as resting things sink in
  if (!basketRim || !thing.collider) return;
  const float depth = basketRim->WorldBounds().Min().y - thing.collider->WorldBounds().Min().y;
  if (depth > tolerance) thing.object().SetPosition(thing.object().Position() + Vec3(0, depth));
}

void Basket::Nudge(DragObjectBase& thing) const {
  const Vec3 now = thing.object().Position();
  Vec2 way = basketPushTarget ? Unit(basketPushTarget->WorldBounds().centre.xy() - now.xy()) : Vec2();
  if (!basketOuterEdge || !basketOuterEdge->Contains(now.xy())) way = way * -1;
  thing.object().SetPosition(now + Vec3(way * (TheClock.frame * pushSpeed)));
  if (thing.rigidbody) thing.rigidbody->SetMass(1);
}
