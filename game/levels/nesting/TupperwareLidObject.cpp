#include "game/levels/nesting/TupperwareLidObject.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/maths/Random.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(TupperwareLidObject)

void TupperwareLidObject::Started() {
  DragObject::Started();
  if (renderer) m_lidAnim = renderer->object().Get<Animator>();
}

void TupperwareLidObject::ToggleSpinState(bool spin) {
  m_isSpinning = spin;
  m_spinZRotateSpeed = TheWhim.Float(-maxZSpinSpeed, maxZSpinSpeed);
  if (m_lidAnim) m_lidAnim->SetEnabled(spin);
  if (m_lidAnim && spin) m_lidAnim->Play("Spin");
  else if (renderer) renderer->sprite = initialSprite;
}

void TupperwareLidObject::OnPickup() {
  DragObject::OnPickup();
  if (auto* group = object().Get<SortingGroup>()) group->sortingLayer = ::SortingLayer::Foreground;
  ToggleSpinState(false);
}

bool TupperwareLidObject::OnDrop() {
  ToggleSpinState(true);
  return DragObject::OnDrop() && InsideTarget();
}

void TupperwareLidObject::LateUpdate() {
  DragObject::LateUpdate();
  if (m_isSpinning) object().SetRotation(object().Rotation() - m_spinZRotateSpeed * TheClock.frame);
}
