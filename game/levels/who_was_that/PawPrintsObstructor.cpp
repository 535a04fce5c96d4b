#include "game/levels/who_was_that/PawPrintsObstructor.h"

#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Sorting.h"

REGISTER_COMPONENT(PawPrintsObstructor)

void PawPrintsObstructor::Started() {
  if (renderer) m_sortOrder = renderer->sortingOrder;
  ClearableObstruction::Started();
}

void PawPrintsObstructor::OnLatePickup() {
  if (PickupSortOrder >= 0) SetSortOrderAndZDepth(PickupSortOrder);
}

void PawPrintsObstructor::OnLateDrop() {
  if (PickupSortOrder >= 0) SetSortOrderAndZDepth(m_sortOrder);
}

void PawPrintsObstructor::SetSortOrderAndZDepth(int sortIndex) {
  if (renderer) Helpers::SetRendererSortOrder(*renderer, sortIndex);
  object().SetPosition(Vec3(object().Position().xy(), static_cast<float>(-sortIndex)));
}
