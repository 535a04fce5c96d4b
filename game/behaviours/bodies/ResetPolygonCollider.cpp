/*
 * Replaces the polygon collider by a newly added one, then thins out its corners or drops paths if
 * asked to. The work is a routine, because with optimizeOnReset it waits for a physics step
 * between the two.
 */
#include "game/behaviours/bodies/ResetPolygonCollider.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Waits.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/render/Outline.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ResetPolygonCollider)

void ResetPolygonCollider::Started() {
  if (!colliderObject) colliderObject = &object();
  m_levelObject = object().GetInParents<LevelObject>();
  m_polyCollider = colliderObject->Get<PolygonCollider>();
}

void ResetPolygonCollider::ResetPolyCollider() {
  if (m_polyCollider) DestroyAndRecreatePoly();
}

Routine ResetPolygonCollider::DestroyAndRecreatePoly() {
  DestroyNow(m_polyCollider);
  m_polyCollider = colliderObject->Add<PolygonCollider>();
  // The level object would otherwise be left with the destroyed collider.
  if (m_levelObject) m_levelObject->collider = m_polyCollider;
  if (optimizeOnReset) co_await NextPhysicsStep();
  // It may have been destroyed during the wait, for instance by another reset.
  if (!m_polyCollider) co_return;
  std::vector<PolygonCollider::Path> paths = m_polyCollider->Paths();
  if (optimizeOnReset && optimizeTolerance > 0)
    for (PolygonCollider::Path& path : paths) path = Simplified(path, optimizeTolerance);
  // Keeps the first path alone, so separate pieces of the outline go as well as holes.
  if (removeHoles && paths.size() > 1) paths.resize(1);
  if (optimizeOnReset || removeHoles) m_polyCollider->SetPaths(std::move(paths));
}
