#include "game/layouts/LieApart.h"

#include <limits>

#include "engine/core/SceneObject.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "game/helpers/Extensions.h"

namespace {

float Area(const Rect& rect) { return rect.IsEmpty() ? 0 : rect.Size().x * rect.Size().y; }

struct Spot {
  Rect place;
  float cost = std::numeric_limits<float>::max();  // of the way there, and of what it covers
};

// All on the table, the best first, as long as nothing else lies there.
std::vector<Spot> SpotsFor(const Rect& fell, const Rect& table, const std::vector<Rect>& taken) {
  constexpr float step = 0.25f;
  constexpr float farAway = 0.003f;  // each unit of the way is as bad as so much that is covered
  constexpr float offLimits = 5;     // how much worse it is to lie on what is taken
  const Vec2 half = fell.Size() * 0.5f;
  std::vector<Spot> spots;
  for (float x = table.min.x + half.x; x <= table.max.x - half.x; x += step)
    for (float y = table.min.y + half.y; y <= table.max.y - half.y; y += step) {
      Spot& spot = spots.emplace_back(Rect::Around({x, y}, fell.Size()), Length(Vec2(x, y) - fell.Centre()) * farAway);
      for (const Rect& place : taken) spot.cost += Area(Common(spot.place, place)) * offLimits;
    }
  if (spots.empty()) return {{fell, 0}};  // it has no room anywhere, and stays
  StableSort(spots, [](const Spot& a, const Spot& b) { return a.cost < b.cost; });
  return spots;
}

Spot BestOf(const std::vector<Spot>& spots, const std::vector<Rect>& lying) {
  Spot best;
  for (Spot spot : spots) {
    if (spot.cost >= best.cost) break;  // and so are all that follow
    for (const Rect& other : lying)
      if ((spot.cost += Area(Common(spot.place, other))) >= best.cost) break;
    if (spot.cost < best.cost) best = spot;
  }
  return best;
}

struct Arrangement {
  std::vector<Rect> lying;
  float cost = std::numeric_limits<float>::max();
};

// One after the other. Later ones find less room, so all look around again, now that they know where the others lie.
Arrangement PutDown(const std::vector<std::vector<Spot>>& spots, const std::vector<int>& order) {
  constexpr int rounds = 5;
  Arrangement all{std::vector<Rect>(spots.size())};
  for (int round = 0; round < rounds; ++round) {
    const float before = std::exchange(all.cost, 0);
    for (const int thing : order) {
      all.lying[thing] = Rect();
      const Spot best = BestOf(spots[thing], all.lying);
      all.lying[thing] = best.place;
      all.cost += best.cost;
    }
    if (all.cost >= before) break;
  }
  return all;
}

}  // namespace

void LieApart(const std::vector<Collider*>& things, const Collider& table, const std::vector<Ref<Collider>>& taken) {
  constexpr int tries = 100;
  const Rect all = table.WorldBounds().Flat();
  std::vector<Rect> blocked, fell;
  for (const Collider* place : taken) blocked.push_back(place->WorldBounds().Flat());
  std::vector<std::vector<Spot>> spots;
  std::vector<int> order;
  for (const Collider* thing : things) {
    order.push_back(static_cast<int>(fell.size()));
    fell.push_back(thing->WorldBounds().Flat());
    spots.push_back(SpotsFor(fell.back(), all, blocked));
  }
  StableSort(order, [&](int a, int b) { return Area(fell[a]) > Area(fell[b]); });

  Arrangement best = PutDown(spots, order);
  Random always(0);
  for (int i = 1; i < tries; ++i) {
    Arrangement other = PutDown(spots, Extensions::Shuffled(always, order));
    if (other.cost < best.cost) best = std::move(other);
  }
  for (std::size_t i = 0; i < things.size(); ++i) {
    SceneObject& object = things[i]->object();
    object.SetPosition(object.Position() + Vec3(best.lying[i].Centre() - fell[i].Centre()));
  }
}
