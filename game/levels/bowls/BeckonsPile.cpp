#include "game/levels/bowls/BeckonsPile.h"

#include "engine/physics/Collider.h"
#include "game/mechanics/piles/DraggablesStacked.h"

REGISTER_COMPONENT(BeckonsPile)

bool BeckonsPile::IsDue() const {
  const auto* puzzle = object().GetInParents<DraggablesStacked>();
  const auto* surface = object().Get<Collider>();
  if (!puzzle || !surface || !puzzle->HoldsEverythingInOnePile()) return false;
  const DragObjectBase& base = *puzzle->Piles()[0]->BaseObject();
  const Rect here = surface->WorldBounds().Flat();
  const float x = base.object().Position().x;
  return !base.isBeingMoved() && (x < here.min.x || here.max.x < x);
}
