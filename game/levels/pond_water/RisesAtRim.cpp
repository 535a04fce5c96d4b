#include "game/levels/pond_water/RisesAtRim.h"

#include <limits>

#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/pond_water/ShowPartly.h"
#include "game/mechanics/sliding/ScrollField.h"
#include "game/mechanics/sliding/ScrollFieldGroup.h"
#include "game/mechanics/sliding/ScrollFieldGroupsController.h"

REGISTER_COMPONENT(RisesAtRim)

void RisesAtRim::Started() { ShowPartly(object().Need<SpriteRenderer>(), 0); }

void RisesAtRim::LateUpdate() {
  constexpr float inView = 0.95f, atRim = 0.9f, speed = 4, none = std::numeric_limits<float>::max();
  const Bounds area = lens->WorldBounds();
  const float radius = area.extents.x;
  float nearest = none;
  Vec2 way;
  const ScrollFieldGroup* sought = slides->activeGroup;
  for (const ScrollField* part : sought ? sought->ScrollFields : std::vector<Ref<ScrollField>>()) {
    if (part->Placed()) continue;
    const Vec2 to = (part->FieldObjects.front()->Position() - area.centre).xy();
    if (Length(to) < nearest) nearest = Length(to), way = to;
  }
  const bool isOutside = nearest < none && nearest > radius * inView;
  if (isOutside) object().SetPosition(Vec3(area.centre.xy() + Unit(way) * (radius * atRim)));
  auto& bubbles = object().Need<SpriteRenderer>();
  ShowPartly(bubbles, Approach(bubbles.color.a, isOutside ? 1 : 0, TheClock.frame, speed));
}
