#include "game/levels/figurines/FindsGap.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/helpers/Framing.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(FindsGap)

void FindsGap::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropComplete>(object(), this, &FindsGap::AtRest);
}

static Bounds PictureOf(const Component& thing) { return thing.object().Get<SpriteRenderer>()->WorldBounds(); }

bool FindsGap::IsFree(float x) const {
  const Bounds own = PictureOf(*this);
  const auto leavesRoom = [&](const FindsGap* one) {
    const Bounds other = PictureOf(*one);
    const bool isOnSameBoard = std::abs(other.Min().y - own.Min().y) < 1;
    const float apart = (own.extents.x + other.extents.x) * (1 - overlaps);
    return one == this || !isOnSameBoard || std::abs(other.centre.x - x) >= apart;
  };
  return std::ranges::all_of(object().GetInParents<Level>()->object().AllInChildren<FindsGap>(), leavesRoom);
}

void FindsGap::AtRest(DragObjectBase& thing) {
  constexpr float step = 0.1f, farthest = 2.5f;
  if (object().GetInParents<Level>()->conditionMet) return;
  const Bounds own = PictureOf(*this);
  const Rect view = Helpers::WorldScreenBounds().Flat();
  const auto isGap = [&](float x) {
    return x - own.extents.x >= view.min.x && x + own.extents.x <= view.max.x && IsFree(x);
  };
  if (IsFree(own.centre.x)) return;
  for (float way = step; way < farthest; way += step)
    for (const float aside : {way, -way})
      if (isGap(own.centre.x + aside)) return thing.SlideTo(thing.object().Position() + Vec3(aside, 0));
}
