#include "game/objects/DragObjectLocal.h"

#include "engine/physics/Collider.h"

REGISTER_COMPONENT(DragObjectLocal)

void DragObjectLocal::Created() {
  DragObjectBase::Created();
  m_startLocalPos = object().LocalPosition().xy();
  if (!dragBounds) return;
  const SceneObject* parent = object().Parent();
  Affine toParent = (parent ? parent->Flat().Inverse() : Affine()) * dragBounds->object().Flat();
  bool isFirst = true;
  for (const Hull& part : dragBounds->OwnShape()) {
    Rect box = part.Placed(toParent).Box();
    m_localBounds = isFirst ? box : Joined(m_localBounds, box);
    isFirst = false;
  }
}

void DragObjectLocal::PhysicsStep() {
  DragObjectBase::PhysicsStep();
  if (!DragDelta || !isActive || lockAxis == DragAxis::Fixed) return;
  const SceneObject* parent = object().Parent();
  Vec2 hand = mousePos - offsetPos;
  Vec2 to = parent ? parent->ToLocal(hand).xy() : hand;
  if (dragBounds) {
    to.x = Clamp(to.x, m_localBounds.min.x, m_localBounds.max.x);
    to.y = Clamp(to.y, m_localBounds.min.y, m_localBounds.max.y);
  }
  if (lockAxis == DragAxis::Y) to.x = m_startLocalPos.x;
  if (lockAxis == DragAxis::X) to.y = m_startLocalPos.y;
  object().SetLocalPosition(to);
  objectPos = object().Position();
}
