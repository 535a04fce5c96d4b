#include "game/mechanics/fire/Flame.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"

REGISTER_COMPONENT(Flame)

void Flame::SetFlameType(::FlameType flameType, bool allowCollisions) {
  FlameType = flameType;
  if (!allowCollisions) object().SetLayer(AVOID_OBJECT_COLLISIONS_LAYER);
  object().SetActive(IsLit());
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger(WordFor(flameType));
}

void Flame::SetScale(float scale) {
  if (!m_startScale) m_startScale = object().LocalScale();
  object().SetLocalScale(*m_startScale * scale);
}

void Flame::SetAllowCollisions(bool allow) {
  if (auto* collider = object().Get<Collider>()) collider->SetEnabled(allow);
}
