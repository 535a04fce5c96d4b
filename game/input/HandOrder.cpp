#include "game/input/HandOrder.h"

#include <algorithm>
#include <map>
#include <set>

#include "engine/render/SpriteRenderer.h"
#include "game/flow/RunningLevel.h"
#include "game/objects/LevelObject.h"

static std::vector<LevelObject*> Things() {
  const SceneObject* content = RunningLevel::Content();
  return content ? content->AllInChildren<LevelObject>(Inactive::Included) : std::vector<LevelObject*>();
}

static std::set<int*> OrdersOfParts(const LevelObject& thing) {
  std::set<int*> orders;
  for (Renderer* part : thing.object().AllInChildren<Renderer>(Inactive::Included)) orders.insert(&part->sortingOrder);
  for (SortingGroup* group : thing.object().AllInChildren<SortingGroup>(Inactive::Included))
    orders.insert(&group->sortingOrder);
  for (SpriteRenderer* part : thing.subrenderers)
    if (part) orders.insert(&part->sortingOrder);
  return orders;
}

int HandOrder::Next() {
  int highest = m_front;  // of what was taken last, whose front parts lie before it
  for (const LevelObject* thing : Things())
    if (thing->renderer && thing->renderer->sortingOrder == m_front)
      for (const int* order : OrdersOfParts(*thing)) highest = std::max(highest, *order);
  m_front = highest;
  constexpr int camera = 1000;  // units away, and what lies behind it isn't seen
  if (m_front + 1 >= camera) CloseUp();
  return ++m_front;
}

void HandOrder::CloseUp() {
  const std::vector<LevelObject*> things = Things();
  if (things.empty()) return;
  std::set<int*> orders;
  std::vector<int> depths;
  for (const LevelObject* thing : things) {
    orders.merge(OrdersOfParts(*thing));
    depths.push_back(static_cast<int>(-thing->object().Position().z));
  }

  std::map<int, int> closer;  // from each place that the hand has given, and something still has
  for (const int* order : orders)
    if (*order > m_behind && *order <= m_front) closer[*order] = 0;
  m_front = m_behind;
  for (auto& [from, to] : closer) to = ++m_front;

  for (int* order : orders)
    if (closer.contains(*order)) *order = closer[*order];
  for (std::size_t i = 0; i < things.size(); ++i) {  // what stands on another comes after it
    SceneObject& object = things[i]->object();
    if (auto place = closer.find(depths[i]); place != closer.end())
      object.SetPosition(Vec3(object.Position().xy(), static_cast<float>(-place->second)));
  }
}
