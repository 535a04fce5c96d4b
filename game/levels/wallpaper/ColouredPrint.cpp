#include "game/levels/wallpaper/ColouredPrint.h"

#include "engine/animation/Animator.h"
#include "game/mechanics/sliding/PanObject.h"

REGISTER_COMPONENT(ColouredPrint)

void ColouredPrint::Started() { m_home = object().LocalPosition().xy(); }

void ColouredPrint::LateUpdate() {
  if (!strip) return;
  const Vec2 around = strip->solutionOffsets[solution] - strip->panOffset;
  const Vec2 way = {around.x - Round(around.x), around.y - Round(around.y)};
  object().SetLocalPosition(Vec3(m_home + way * strip->PanTileSize(), object().LocalPosition().z));

  const bool hasMet = std::abs(way.y) <= strip->successThreshhold.y;
  const bool isPulled = strip->isBeingGrabbed && !(strip->GetRelativeOffset() == Vec2());
  if (auto* picture = object().Get<Animator>()) picture->SetBool("Met", hasMet);
  if (thing) thing->SetBool(object().name, hasMet && !isPulled);
}
