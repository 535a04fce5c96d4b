#include "game/levels/thank_you/SweptAside.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(SweptAside)

void SweptAside::LateUpdate() {
  const auto* thing = object().Get<DragObjectBase>();
  if (!thing || thing->isBeingHeld || thing->Placed() || !arm || !arm->object().IsActive()) return;
  const Vec3 at = object().Position();
  const float pushedTo = std::max(arm->object().Position().x - before, edge);
  const auto* lieOn = cloth && cloth->IsActive() ? cloth->Get<Collider>() : nullptr;
  m_isSwept = m_isSwept || (pushedTo < at.x && lieOn && lieOn->Contains(at.xy()));
  if (!m_isSwept || pushedTo >= at.x) return;
  constexpr float rolls = 25;  // degrees for each unit
  object().SetRotation(object().Rotation() + rolls * (at.x - pushedTo));
  object().SetPosition({pushedTo, at.y, at.z});
}
