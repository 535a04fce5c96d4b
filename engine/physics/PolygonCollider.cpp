#include "engine/physics/PolygonCollider.h"

#include "engine/physics/SplitOutline.h"

REGISTER_COMPONENT(PolygonCollider)

const std::vector<PolygonCollider::Path>& PolygonCollider::Paths() const { return paths; }

void PolygonCollider::SetPaths(std::vector<Path> newPaths) {
  paths = std::move(newPaths);
  Reshaped();
}

std::vector<Hull> PolygonCollider::MakeShape() const { return SplitOutline(Paths()); }
