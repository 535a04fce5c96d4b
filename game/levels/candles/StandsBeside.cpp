#include "game/levels/candles/StandsBeside.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(StandsBeside)

void StandsBeside::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropComplete>(object(), this, &StandsBeside::AtRest);
}

bool StandsBeside::IsFree(float x, float apart) const {
  auto isHere = [&](const DragObjectBase* other) {
    return other && &other->object() != &object() && std::abs(other->object().Position().x - x) < apart;
  };
  auto isBefore = [&](const Collider* face) {
    const Bounds box = face ? face->WorldBounds() : Bounds();
    return face && std::abs(box.centre.x - x) < box.extents.x + width / 2;
  };
  return std::abs(x) <= furthest && std::ranges::none_of(others, isHere) && std::ranges::none_of(faces, isBefore);
}

void StandsBeside::PhysicsStep() {
  auto* thing = object().Get<DragObjectBase>();
  if (!thing || thing->isBeingHeld || thing->isDropping || thing->IsSliding() || !std::exchange(m_hasCome, false))
    return;
  constexpr float kStep = 0.05f, kAside = 1.6f;
  const Vec3 now = object().Position();
  for (const float apart : {width, width * 0.75f, width * 0.5f}) {
    if (IsFree(now.x, apart)) return;
    for (float aside = kStep; aside < kAside; aside += kStep)
      for (const float x : {now.x - aside, now.x + aside}) {
        const Vec3 there{x, now.y, now.z};  // beyond the screen's edge it would never arrive
        if (IsFree(x, apart) && thing->WithinBounds(there) == there) return thing->SlideTo(there);
      }
  }
}
