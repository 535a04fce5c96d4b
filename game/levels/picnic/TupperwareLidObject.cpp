#include "game/levels/picnic/TupperwareLidObject.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/maths/Random.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Sorting.h"

REGISTER_COMPONENT(TupperwareLidObject)

void TupperwareLidObject::ToggleSpinState(bool spin) {
  m_isSpinning = spin;
  m_spinZRotateSpeed = TheWhim.Float(-maxZSpinSpeed, maxZSpinSpeed);
  if (auto* animator = object().Get<Animator>()) animator->Play(spin ? "Spin" : "Rests");
}

// With the ants below it.
void TupperwareLidObject::SetSortOrderAndZDepth(int sortIndex) {
  DragObject::SetSortOrderAndZDepth(sortIndex);
  if (auto* group = object().Get<SortingGroup>(); group && renderer)
    Helpers::SetGroupSortOrder(*group, renderer->sortingOrder, group->sortingLayer);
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
