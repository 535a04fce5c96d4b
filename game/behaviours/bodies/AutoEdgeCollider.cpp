#include "game/behaviours/bodies/AutoEdgeCollider.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/EdgeCollider.h"
#include "engine/physics/PolygonCollider.h"

REGISTER_COMPONENT(AutoEdgeCollider)

void AutoEdgeCollider::Started() {
  auto* polygon = object().Get<PolygonCollider>();
  if (!polygon || polygon->Paths().empty()) return;
  object().Add<EdgeCollider>()->SetPoints(polygon->Paths().front());
  DestroyAtFrameEnd(polygon);
}
