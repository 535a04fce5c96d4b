#include "engine/physics/CompositeCollider.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(CompositeCollider)

std::vector<Collider*> CompositeCollider::Parts() const {
  std::vector<Collider*> parts = object().AllInChildren<Collider>(Inactive::Included);
  std::erase_if(parts, [](Collider* part) {  // two composites could be parts of each other
    return !part->IsUsedByComposite() || dynamic_cast<CompositeCollider*>(part);
  });
  return parts;
}

// Measured without the world's places, so that the shape stays exactly the same while all move together.
CompositeCollider::Joint CompositeCollider::Look(Collider& part) const {
  Affine place;
  for (const SceneObject* at = &part.object(); at != &object(); at = at->Parent()) place = at->LocalFlat() * place;
  part.OwnShape();
  return {&part, place, part.m_shapeVersion};
}

std::vector<Hull> CompositeCollider::MakeShape() const {
  std::vector<Hull> shape;
  m_joints.clear();
  m_joinedAt = Changes();
  for (Collider* part : Parts()) {
    m_joints.push_back(Look(*part));
    for (const Hull& hull : part->OwnShape()) shape.push_back(hull.Placed(m_joints.back().place));
  }
  return shape;
}

bool CompositeCollider::IsShapeOutdated() const {
  if (m_joinedAt != Changes()) return true;
  for (const Joint& joint : m_joints) {
    if (!joint.part) return true;
    Joint now = Look(*joint.part);
    if (now.shapeVersion != joint.shapeVersion || !Same(now.place, joint.place)) return true;
  }
  return false;
}
