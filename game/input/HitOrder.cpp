// Which of the colliders under the pointer the player means: the one that is drawn on top.
#include "game/input/HitOrder.h"

#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/LevelObject.h"

static const SpriteRenderer* RendererOf(const Collider& collider) {
  auto* levelObject = collider.object().GetInParents<LevelObject>(Inactive::Included);
  if (levelObject && levelObject->renderer) return levelObject->renderer;
  return collider.object().Get<SpriteRenderer>();
}

namespace {
struct Sorted {  // by a group or by a renderer; without either it has no layer
  std::optional<SortingLayer> layer;
  int order = 0;
  template <class By> static Sorted Of(const By* by) {
    return by ? Sorted{by->sortingLayer, by->sortingOrder} : Sorted();
  }
};

struct Hit {
  Collider* collider;
  Sorted renderer;
};
}  // namespace

// Above 0 when a is drawn above b, below 0 the other way round.
static int Compare(const Sorted& a, const Sorted& b) {
  if (a.layer && b.layer && *a.layer != *b.layer) return *a.layer > *b.layer ? 1 : -1;
  return a.order != b.order ? (a.order > b.order ? 1 : -1) : 0;
}

static bool IsAbove(const Hit& a, const Hit& b) {
  const SceneObject &objectA = a.collider->object(), &objectB = b.collider->object();
  auto [groupA, groupB] = Helpers::GetRelativeSortingGroups(objectA, objectB);
  if (groupA && !groupA->IsEnabled()) groupA = nullptr;
  if (groupB && !groupB->IsEnabled()) groupB = nullptr;
  bool haveOwnGroups = groupA != groupB;
  Sorted wholeA = groupA && haveOwnGroups ? Sorted::Of(groupA) : a.renderer;
  Sorted wholeB = groupB && haveOwnGroups ? Sorted::Of(groupB) : b.renderer;
  if (int above = Compare(wholeA, wholeB)) return above > 0;
  if (int above = Compare(a.renderer, b.renderer)) return above > 0;

  float zA = objectA.Position().z, zB = objectB.Position().z;
  if (zA != zB) return zA < zB;
  if (a.renderer.layer.has_value() != b.renderer.layer.has_value())  // a picture lies above a mere area
    return a.renderer.layer.has_value();
  return Helpers::IsListedAfter(objectA, objectB);
}

std::vector<Collider*> GameCursor::GetSortedHits(const std::vector<Collider*>& colliderHits) {
  std::vector<Hit> hits;
  for (Collider* collider : colliderHits) hits.push_back({collider, Sorted::Of(RendererOf(*collider))});
  StableSort(hits, IsAbove);  // which compares no two hits twice
  std::vector<Collider*> sorted;
  for (const Hit& hit : hits) sorted.push_back(hit.collider);
  return sorted;
}

namespace Helpers {

std::vector<Collider*> GetHitsAbove(const Collider& collider, const std::vector<Collider*>& hits) {
  std::vector<Collider*> sorted = GameCursor::GetSortedHits(hits);
  auto place = std::find(sorted.begin(), sorted.end(), &collider);
  if (place == sorted.end()) return {};
  return {sorted.begin(), place};
}

std::vector<Collider*> GetHitsBelow(const Collider& collider, const std::vector<Collider*>& hits) {
  std::vector<Collider*> sorted = GameCursor::GetSortedHits(hits);
  auto place = std::find(sorted.begin(), sorted.end(), &collider);
  if (place == sorted.end()) return {};
  return {place + 1, sorted.end()};
}

}  // namespace Helpers

ClickTrigger* Helpers::TriggerOf(const SceneObject& hit) {
  const auto* thing = hit.GetInParents<LevelObject>();
  const bool isHeard = hit.Layer() == LayerName("Trigger") || (thing && !thing->Interactable());
  return isHeard ? hit.Get<ClickTrigger>() : nullptr;
}
