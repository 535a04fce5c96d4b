#include "game/levels/iced_tea/ForceObjectsOffDividers.h"

#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ForceObjectsOffDividers)

void ForceObjectsOffDividers::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp>(this, &ForceObjectsOffDividers::PickedUp);
}

void ForceObjectsOffDividers::Started() { m_wallCollider = object().Get<Collider>(); }

// Before the step, which would push it out to one side.
void ForceObjectsOffDividers::PhysicsStep() {
  if (!m_wallCollider) return;
  for (Collider* other : Physics::Get().Overlapping(*m_wallCollider)) {
    const bool isLoose = other->object().Get<LevelObject>() && LayersMeet(other->object().Layer(), object().Layer());
    if (isLoose && !Helpers::Contains(m_stuckColliders, other) && IsAcross(*other)) MoveIceToForeground(*other);
  }
}

bool ForceObjectsOffDividers::IsAcross(const Collider& other) const {
  const Rect wall = m_wallCollider->WorldBounds().Flat(), thing = other.WorldBounds().Flat();
  return wall.min.x - thing.min.x > minimalXValueDifference && thing.max.x - wall.max.x > minimalXValueDifference &&
         thing.max.y < wall.max.y && thing.min.y > wall.min.y;
}

void ForceObjectsOffDividers::MoveIceToForeground(Collider& stuck) {
  constexpr int order = 999;
  m_stuckColliders.push_back(&stuck);
  IgnoreAll(stuck, true);
  if (auto* picture = stuck.object().Get<SpriteRenderer>())
    Helpers::SetRendererSortOrder(*picture, order, SortingLayer::Foreground);
  stuck.object().SetLayer(noCollideLayerName);
}

void ForceObjectsOffDividers::IgnoreAll(Collider& stuck, bool ignore) const {
  if (m_wallCollider) Physics::Get().IgnoreCollision(stuck, *m_wallCollider, ignore);
  for (Collider* other : levelObjectColliders)
    if (other && other != &stuck) Physics::Get().IgnoreCollision(stuck, *other, ignore);
}

void ForceObjectsOffDividers::PickedUp(GameEventData& data) {
  Collider* taken = data.LevelObject ? data.LevelObject->collider : nullptr;
  if (taken && std::erase(m_stuckColliders, taken) > 0) IgnoreAll(*taken, false);
}
