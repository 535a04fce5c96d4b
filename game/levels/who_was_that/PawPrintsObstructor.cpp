#include "game/levels/who_was_that/PawPrintsObstructor.h"

#include <cmath>

#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Sorting.h"

REGISTER_COMPONENT(PawPrintsObstructor)

void PawPrintsObstructor::Started() {
  if (renderer) m_sortOrder = renderer->sortingOrder;
  if (covered) m_overCovered = object().Position().xy() - covered->Position().xy();
  ClearableObstruction::Started();
}

void PawPrintsObstructor::OnLatePickup() {
  if (PickupSortOrder >= 0) SetSortOrderAndZDepth(PickupSortOrder);
}

void PawPrintsObstructor::OnLateDrop() {
  if (PickupSortOrder >= 0) SetSortOrderAndZDepth(m_sortOrder);
  if (covered && !Placed()) SlipOff();
}

void PawPrintsObstructor::SlipOff() {
  constexpr float stillCovers = 1.2f, highest = 1.5f;
  const Vec2 middle = covered->Position().xy(), way = object().Position().xy() - middle;
  const float distance = Length(way);
  if (distance >= baresFrom) return;
  const Vec2 aside{std::copysign(baresFrom, way.x), Clamp(way.y, -highest, highest)};
  const Vec2 place = middle + (distance < stillCovers ? m_overCovered : aside);
  constexpr float isThere = 0.05f;
  if (Length(place - object().Position().xy()) > isThere) SlideTo(Vec3(place, object().Position().z));
}

void PawPrintsObstructor::SetSortOrderAndZDepth(int sortIndex) {
  if (renderer) Helpers::SetRendererSortOrder(*renderer, sortIndex);
  object().SetPosition(Vec3(object().Position().xy(), static_cast<float>(-sortIndex)));
}
