#include "game/levels/attic_window/HidesLastStar.h"

#include <algorithm>

#include "game/levels/attic_window/ConnectingStar_DragObject.h"
#include "game/levels/attic_window/TelescopeLevel.h"
#include "game/levels/attic_window/VectorImageView.h"

REGISTER_COMPONENT(HidesLastStar)

bool HidesLastStar::Holds() const {
  const VectorImageView& view = level->View();
  const auto isInView = [](const DragObject* star) { return !star->Placed() && star->Interactable(); };
  const auto isHidden = [](const DragObject* star) { return star->TakesInput() && !star->Interactable(); };
  return std::ranges::none_of(view.PlaceableStars, isInView) && std::ranges::any_of(view.PlaceableStars, isHidden);
}
