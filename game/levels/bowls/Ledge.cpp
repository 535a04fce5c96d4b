#include "game/levels/bowls/Ledge.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(Ledge)

void Ledge::Enabled() { GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropping>(this, &Ledge::Dropping); }

// The side on which its middle is decides where it lands, so it is pushed further to that side.
void Ledge::Dropping(GameEventData& data) {
  auto* thing = data.LevelObject.As<DragObjectBase>();
  const auto* surface = object().Get<Collider>();
  if (!thing || !thing->collider || !surface) return;
  const Bounds ledge = surface->WorldBounds(), box = thing->collider->WorldBounds();
  const float aside = box.centre.x - ledge.centre.x, away = std::abs(aside), half = box.extents.x * foot;
  const float wanted = away > ledge.extents.x ? std::max(away, ledge.extents.x + half)
                                              : std::min(away, std::max(0.0f, ledge.extents.x - half));
  constexpr float haste = 20;  // per second, so that a short fall is enough
  const float push = (wanted - away) * std::min(1.0f, haste * TheClock.frame);
  thing->object().SetPosition(thing->object().Position() + Vec3(std::copysign(1.0f, aside) * push, 0, 0));
}
