#include "game/layouts/LieApart.h"

#include <algorithm>
#include <limits>

#include "engine/core/SceneObject.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"

static float Area(const Rect& rect) { return rect.IsEmpty() ? 0 : rect.Size().x * rect.Size().y; }

void LieApart(const std::vector<Collider*>& things, const Collider& table, const std::vector<Ref<Collider>>& taken) {
  constexpr float step = 0.25f;
  constexpr float farAway = 0.02f;  // each unit of the way is as bad as so much that is covered
  constexpr float offLimits = 3;    // how much worse it is to lie on what is taken

  struct Thing {
    Collider* collider;
    Rect area;
  };
  std::vector<Thing> largestFirst;
  for (Collider* thing : things) largestFirst.push_back({thing, thing->WorldBounds().Flat()});
  StableSort(largestFirst, [](const Thing& a, const Thing& b) { return Area(a.area) > Area(b.area); });

  const Rect all = table.WorldBounds().Flat();
  std::vector<Rect> blocked, lying;
  for (const Collider* place : taken) blocked.push_back(place->WorldBounds().Flat());
  for (const auto& [collider, fell] : largestFirst) {
    const Vec2 half = fell.Size() * 0.5f;
    Vec2 best = fell.Centre();
    float least = std::numeric_limits<float>::max();
    for (float x = all.min.x + half.x; x <= all.max.x - half.x; x += step)
      for (float y = all.min.y + half.y; y <= all.max.y - half.y; y += step) {
        const Rect here = Rect::Around({x, y}, fell.Size());
        float cost = Length(here.Centre() - fell.Centre()) * farAway;
        for (const Rect& place : blocked) cost += Area(Common(here, place)) * offLimits;
        for (const Rect& other : lying) cost += Area(Common(here, other));
        if (cost < least) least = cost, best = {x, y};
      }
    lying.push_back(Rect::Around(best, fell.Size()));
    SceneObject& object = collider->object();
    object.SetPosition(object.Position() + Vec3(best - fell.Centre()));
  }
}
