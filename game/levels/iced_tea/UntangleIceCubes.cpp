#include "game/levels/iced_tea/UntangleIceCubes.h"

#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Physics.h"
#include "game/helpers/Lists.h"
#include "game/levels/iced_tea/ForceObjectsOffDividers.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(UntangleIceCubes)

void UntangleIceCubes::Started() {
  for (const Collider* detector : iceCubeCollisionDetectors)
    m_iceCubes.push_back(detector ? detector->object().GetInParents<DragObject>() : nullptr);
}

void UntangleIceCubes::Update() {
  for (std::size_t i = 0; i < m_iceCubes.size(); ++i)
    for (std::size_t j = i + 1; j < m_iceCubes.size(); ++j)
      if (m_iceCubes[i] && m_iceCubes[j]) Check(i, j);
}

void UntangleIceCubes::Check(std::size_t i, std::size_t j) {
  const TangleInfo tangle{m_iceCubes[i], m_iceCubes[j], TheClock.now};
  const bool overlap =
      !tangle.objA->isBeingHeld && !tangle.objB->isBeingHeld &&
      tangle.objA->object().Layer() == tangle.objB->object().Layer() &&
      Helpers::Contains(Physics::Get().Overlapping(*iceCubeCollisionDetectors[i]), iceCubeCollisionDetectors[j]);
  auto known = std::ranges::find(m_tangledObjects, tangle);
  if (overlap && known == m_tangledObjects.end()) m_tangledObjects.push_back(tangle);
  else if (overlap) Separate(*known);
  else if (known != m_tangledObjects.end()) m_tangledObjects.erase(known);
}

void UntangleIceCubes::Separate(TangleInfo& tangle) {
  if (!divider || TheClock.now <= tangle.initialTangleTime + untangleTime) return;
  SceneObject &a = tangle.objA->object(), &b = tangle.objB->object();
  if (a.Layer() != divider->noCollideLayerName) {
    if (Collider* shape = tangle.objA->collider) divider->MoveIceToForeground(*shape);
    return;
  }
  constexpr float furtherEachTime = 0.2f;
  const float way = furtherEachTime * static_cast<float>(++tangle.separationAttempt);
  const Vec3 step = Unit((a.Position() - b.Position()).xy()) * way;
  a.SetPosition(a.Position() + step);
  b.SetPosition(b.Position() - step);
}
