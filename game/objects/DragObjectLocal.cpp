#include "game/objects/DragObjectLocal.h"

#include "engine/physics/Collider.h"

REGISTER_COMPONENT(DragObjectLocal)

void DragObjectLocal::Created() {
  DragObjectBase::Created();
  if (!Parent) Parent = object().Parent();
  const Affine toParent = Parent ? Parent->Flat().Inverse() : Affine();
  m_startLocalPos = toParent(object().Position().xy());
  if (!dragBounds) return;
  bool isFirst = true;
  for (const Hull& part : dragBounds->OwnShape()) {
    Rect box = part.Placed(toParent * dragBounds->object().Flat()).Box();
    m_localBounds = isFirst ? box : Joined(m_localBounds, box);
    isFirst = false;
  }
}

void DragObjectLocal::PhysicsStep() {
  DragObjectBase::PhysicsStep();
  if (!DragDelta || !isActive || lockAxis == DragAxis::Fixed) return;
  const Affine place = Parent ? Parent->Flat() : Affine();
  Vec2 to = place.Inverse()(mousePos - offsetPos);
  if (dragBounds) {
    to.x = Clamp(to.x, m_localBounds.min.x, m_localBounds.max.x);
    to.y = Clamp(to.y, m_localBounds.min.y, m_localBounds.max.y);
  }
  if (lockAxis == DragAxis::Y) to.x = m_startLocalPos.x;
  if (lockAxis == DragAxis::X) to.y = m_startLocalPos.y;
  object().SetPosition(Vec3(place(to), Parent ? Parent->Position().z : 0));
  objectPos = object().Position();
}
