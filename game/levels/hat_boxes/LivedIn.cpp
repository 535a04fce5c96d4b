#include "game/levels/hat_boxes/LivedIn.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/mechanics/grids/GridObject.h"

REGISTER_COMPONENT(LivedIn)

void LivedIn::Update() {
  auto* animator = object().Get<Animator>();
  const auto* box = object().Get<GridObject>();
  if (!animator || !box) return;
  animator->SetBool(coveredKey, box->InsideCell() && !box->grid->GetObjectsAbove(box->occupiedCell).empty());
}
