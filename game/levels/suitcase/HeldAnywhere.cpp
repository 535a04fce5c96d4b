#include "game/levels/suitcase/HeldAnywhere.h"

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(HeldAnywhere)

void HeldAnywhere::PhysicsStep() {
  constexpr float most = 4;  // taken right at the hinge, it would fly
  auto& edge = object().Need<DragObject>();
  if (!edge.isBeingHeld) m_ahead = 0;
  if (!edge.isBeingHeld || !hinge) return;
  const float axis = hinge->Position().y, hand = edge.mousePos.y - axis;
  if (m_ahead == 0) m_ahead = hand > 0 ? Clamp((object().Position().y - axis) / hand, 1, most) : 1;
  edge.offsetPos.y = hand * (1 - m_ahead);
}
