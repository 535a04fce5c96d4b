#include "game/input/HandOrder.h"

#include <algorithm>
#include <map>
#include <set>
#include <utility>

#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/LevelObject.h"

int HandOrder::Next() {
  if (m_front + 1 >= End()) CloseUp();
  return ++m_front;
}

int HandOrder::End() const {
  constexpr int light = 899, camera = 1000;  // in the dark, the flames lie in front of the light
  return m_behind + 1 < light ? light : camera;
}

void HandOrder::CloseUp() {
  const LevelInterface* level = LevelInterface::Active();
  const SceneObject* content = level ? level->LevelTransform() : nullptr;
  if (!content) return;
  const std::vector<LevelObject*> things = content->AllInChildren<LevelObject>(Inactive::Included);
  std::set<int*> orders;  // of all their parts
  std::vector<int> depths;
  for (const LevelObject* thing : things) {
    const SceneObject& object = thing->object();
    for (Renderer* part : object.AllInChildren<Renderer>(Inactive::Included)) orders.insert(&part->sortingOrder);
    for (SortingGroup* group : object.AllInChildren<SortingGroup>(Inactive::Included))
      orders.insert(&group->sortingOrder);
    for (SpriteRenderer* part : thing->subrenderers)
      if (part) orders.insert(&part->sortingOrder);
    depths.push_back(static_cast<int>(-object.Position().z));
  }

  std::map<int, int> closer;  // from each place that the hand has given, and something still has
  for (const int* order : orders)
    if (*order > m_behind && *order <= m_front) closer[*order] = 0;
  m_front = m_behind;
  int before = m_behind;
  for (auto& [from, to] : closer) {
    constexpr int withShadow = 2;
    to = m_front += std::min(from - std::exchange(before, from), withShadow);
  }

  for (int* order : orders)
    if (closer.contains(*order)) *order = closer[*order];
  for (std::size_t i = 0; i < things.size(); ++i) {  // what stands on another comes after it
    SceneObject& object = things[i]->object();
    if (auto place = closer.find(depths[i]); place != closer.end())
      object.SetPosition(Vec3(object.Position().xy(), static_cast<float>(-place->second)));
  }
}
