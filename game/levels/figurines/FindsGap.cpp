#include "game/levels/figurines/FindsGap.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(FindsGap)

void FindsGap::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropComplete>(object(), this, &FindsGap::AtRest);
}

static Bounds PictureOf(const Component& thing) { return thing.object().Need<SpriteRenderer>().WorldBounds(); }

bool FindsGap::IsFree(float x, float overlap) const {
  const Bounds own = PictureOf(*this);
  const auto leavesRoom = [&](const FindsGap* one) {
    const Bounds other = PictureOf(*one);
    const bool isOnSameBoard = std::abs(other.Min().y - own.Min().y) < 1;
    const float apart = (own.extents.x + other.extents.x) * (1 - overlap);
    return one == this || !isOnSameBoard || std::abs(other.centre.x - x) >= apart;
  };
  return std::ranges::all_of(object().NeedInParents<Level>().object().AllInChildren<FindsGap>(), leavesRoom);
}

void FindsGap::AtRest(DragObjectBase& thing) {
  constexpr float step = 0.1f, farthest = 4, wall = 8.8f;  // on both sides of the middle
  constexpr float atEase = 0.28f, crowded = 0.46f;         // so much of the widths of their pictures may overlap
  if (object().NeedInParents<Level>().conditionMet) return;
  const Bounds own = PictureOf(*this);
  const auto isGap = [&](float x, float overlap) { return std::abs(x) + own.extents.x <= wall && IsFree(x, overlap); };
  for (const float overlap : {atEase, crowded})
    for (float way = 0; way < farthest; way += step)
      for (const float aside : {way, -way}) {
        if (!isGap(own.centre.x + aside, overlap)) continue;
        if (way > 0) thing.SlideTo(thing.object().Position() + Vec3(aside, 0));
        return;
      }
  if (Length((thing.object().Position() - thing.initialObjectPos).xy()) > step) thing.SlideTo(thing.initialObjectPos);
}
