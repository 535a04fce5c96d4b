#include "game/behaviours/bodies/HidesNothing.h"

#include <algorithm>
#include <typeinfo>
#include <utility>

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(HidesNothing)

void HidesNothing::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(object(), this, &HidesNothing::PickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropComplete, GameEvent_ObjectSnapped>(object(), this,
                                                                                       &HidesNothing::AtRest);
}

bool HidesNothing::LiesLoose(const DragObjectBase& thing) const {
  const bool hasPlace = sparesPiles ? thing.HasPlace() : thing.Placed();
  return !hasPlace && thing.object().IsActive() && thing.Interactable() && !thing.isBeingHeld && !thing.IsSliding();
}

// Most of it, so that the hand would look for it in vain.
static bool Covers(const Collider& upper, const Collider& lower) {
  const Bounds box = lower.WorldBounds();
  const Vec2 middle = box.centre.xy(), part = box.extents.xy() * 0.5f;
  const Vec2 points[] = {middle, middle + Vec2{part.x, 0}, middle - Vec2{part.x, 0}, middle + Vec2{0, part.y},
                         middle - Vec2{0, part.y}};
  return std::ranges::count_if(points, [&](Vec2 point) { return upper.Contains(point); }) >= 4;
}

bool HidesNothing::IsInTheWayOf(const DragObjectBase& other) const {
  const auto& thing = object().Need<DragObjectBase>();
  if (!thing.collider || !other.collider || !LiesLoose(other)) return false;
  const auto width = [](const DragObjectBase& of) { return of.collider->WorldBounds().extents.x; };
  const bool isOfItsKind = typeid(thing) == typeid(other);
  if (!isOfItsKind && width(other) > width(thing)) return false;  // an egg may stand before a cup
  return Covers(*thing.collider, *other.collider) || (isSeenFromSide && Covers(*other.collider, *thing.collider));
}

// What lies there by now has left its own place to others.
Vec3 HidesNothing::FreedBy(const std::vector<DragObjectBase*>& others, Vec3 place) const {
  for (std::size_t i = 0; i < others.size(); ++i) {
    const auto there = std::ranges::find_if(others, [&](const DragObjectBase* other) {
      return other->collider && LiesLoose(*other) && other->collider->Contains(place.xy());
    });
    if (there == others.end()) break;
    place = (*there)->originObjectPos;
  }
  return place;
}

void HidesNothing::PickedUp(DragObjectBase& thing) {
  auto* onTarget = dynamic_cast<DragObject*>(&thing);
  m_takenOutOf = onTarget ? onTarget->ActiveTarget() : nullptr;
  m_wasHeld = true;
}

void HidesNothing::AtRest(DragObjectBase& thing) {
  const LevelInterface* level = LevelInterface::Active();
  if (!level || thing.IsSnapping()) return;  // it is still on its way
  if (!std::exchange(m_wasHeld, false) || thing.IsSliding()) return;
  std::vector<DragObjectBase*> others, below;
  for (LevelObject* lower : level->allLevelObjects()) {
    auto* other = dynamic_cast<DragObjectBase*>(lower);
    if (!other || other == &thing || !other->object().Get<HidesNothing>()) continue;
    others.push_back(other);
    if (IsInTheWayOf(*other)) below.push_back(other);
  }
  if (below.empty()) return;
  if (m_takenOutOf) {
    const Vec3 free = FreedBy(others, thing.originObjectPos);
    return free == thing.originObjectPos ? thing.SlideOutOf(*m_takenOutOf) : thing.SlideTo(free);
  }
  const Vec3 taken = thing.initialObjectPos;
  // Several would lie on each other there, and it may have lain half on a single one already.
  const bool changesPlaces = below.size() == 1 && !below[0]->collider->Contains(taken.xy());
  (changesPlaces ? *below[0] : thing).SlideTo(taken);
}
