#include "game/levels/thank_you/TakesAlong.h"

#include "game/objects/DragObject.h"

REGISTER_COMPONENT(TakesAlong)

void TakesAlong::Started() { m_rest = object().LocalPosition(); }

void TakesAlong::LateUpdate() {
  const Vec3 pulled = object().LocalPosition() - m_rest;
  const bool isAtRest = pulled == Vec3();
  if (!isAtRest && m_along.empty())
    for (DragObject* thing : things)
      if (thing->InsideTarget()) m_along.push_back({thing, thing->object().LocalPosition()});
  std::erase_if(m_along, [](const Standing& standing) { return standing.thing->isBeingHeld; });
  for (const Standing& standing : m_along) standing.thing->object().SetLocalPosition(standing.at + pulled);
  if (isAtRest) m_along.clear();
}
