#include "game/layouts/LieApart.h"

#include <algorithm>
#include <limits>

#include "engine/core/SceneObject.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "game/helpers/Extensions.h"

namespace {

float Area(const Rect& rect) { return rect.IsEmpty() ? 0 : rect.Size().x * rect.Size().y; }

class Table {
 public:
  Table(Rect all, std::vector<Rect> taken, std::vector<Rect> fell)
      : m_all(all), m_taken(std::move(taken)), m_fell(std::move(fell)) {}

  // One after the other. Later ones find less room, so all look around again, now that they know where the others lie.
  void PutDown(const std::vector<int>& order) {
    constexpr int rounds = 5;
    m_lying.assign(m_fell.size(), Rect());
    float before = std::numeric_limits<float>::max();
    for (int round = 0; round < rounds; ++round) {
      m_cost = 0;
      for (const int thing : order) m_cost += PutDown(thing);
      if (m_cost >= before) break;
      before = m_cost;
    }
  }

  const std::vector<Rect>& Lying() const { return m_lying; }
  float Cost() const { return m_cost; }

 private:
  float PutDown(int thing) {
    constexpr float step = 0.25f;
    const Rect& fell = m_fell[thing];
    const Vec2 half = fell.Size() * 0.5f;
    m_lying[thing] = Rect();
    Rect best = fell;
    float least = std::numeric_limits<float>::max();
    for (float x = m_all.min.x + half.x; x <= m_all.max.x - half.x; x += step)
      for (float y = m_all.min.y + half.y; y <= m_all.max.y - half.y; y += step) {
        const Rect here = Rect::Around({x, y}, fell.Size());
        const float cost = CostOf(here, fell, least);
        if (cost < least) least = cost, best = here;
      }
    m_lying[thing] = best;
    return least;
  }

  float CostOf(const Rect& here, const Rect& fell, float least) const {
    constexpr float farAway = 0.003f;  // each unit of the way is as bad as so much that is covered
    constexpr float offLimits = 5;     // how much worse it is to lie on what is taken
    float cost = Length(here.Centre() - fell.Centre()) * farAway;
    for (const Rect& place : m_taken) cost += Area(Common(here, place)) * offLimits;
    for (const Rect& other : m_lying) {
      if (cost >= least) break;
      cost += Area(Common(here, other));
    }
    return cost;
  }

  Rect m_all;
  std::vector<Rect> m_taken, m_fell, m_lying;
  float m_cost = 0;
};

}  // namespace

void LieApart(const std::vector<Collider*>& things, const Collider& table, const std::vector<Ref<Collider>>& taken) {
  constexpr int tries = 100;
  std::vector<Rect> blocked, fell;
  std::vector<int> order;
  for (const Collider* place : taken) blocked.push_back(place->WorldBounds().Flat());
  for (const Collider* thing : things) {
    order.push_back(static_cast<int>(fell.size()));
    fell.push_back(thing->WorldBounds().Flat());
  }
  StableSort(order, [&](int a, int b) { return Area(fell[a]) > Area(fell[b]); });

  Table best(table.WorldBounds().Flat(), std::move(blocked), fell);
  best.PutDown(order);
  Random always(0);
  for (int i = 1; i < tries; ++i) {
    Table other = best;
    other.PutDown(Extensions::Shuffled(always, order));
    if (other.Cost() < best.Cost()) best = other;
  }
  for (std::size_t i = 0; i < things.size(); ++i) {
    SceneObject& object = things[i]->object();
    object.SetPosition(object.Position() + Vec3(best.Lying()[i].Centre() - fell[i].Centre()));
  }
}
