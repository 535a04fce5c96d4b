// Which of the colliders under the pointer the player means: the one that is drawn on top.
#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/objects/LevelObject.h"

static const SpriteRenderer* RendererOf(const Collider& collider) {
  auto* levelObject = collider.object().GetInParents<LevelObject>(Inactive::Included);
  if (levelObject && levelObject->renderer) return levelObject->renderer;
  return collider.object().Get<SpriteRenderer>();
}

struct Sorted {  // by a group or by a renderer; without either it has no layer
  std::optional<SortingLayer> layer;
  int order = 0;
  template <class By> static Sorted Of(const By* by) {
    return by ? Sorted{by->sortingLayer, by->sortingOrder} : Sorted();
  }
};

// Above 0 when a is drawn above b, below 0 the other way round.
static int Compare(const Sorted& a, const Sorted& b) {
  if (a.layer && b.layer && *a.layer != *b.layer) return *a.layer > *b.layer ? 1 : -1;
  return a.order != b.order ? (a.order > b.order ? 1 : -1) : 0;
}

static bool IsAbove(const Collider* a, const Collider* b) {
  auto [groupA, groupB] = Helpers::GetRelativeSortingGroups(a->object(), b->object());
  if (groupA && !groupA->IsEnabled()) groupA = nullptr;
  if (groupB && !groupB->IsEnabled()) groupB = nullptr;
  Sorted rendererA = Sorted::Of(RendererOf(*a)), rendererB = Sorted::Of(RendererOf(*b));
  bool haveOwnGroups = groupA != groupB;
  Sorted wholeA = groupA && haveOwnGroups ? Sorted::Of(groupA) : rendererA;
  Sorted wholeB = groupB && haveOwnGroups ? Sorted::Of(groupB) : rendererB;
  if (int above = Compare(wholeA, wholeB)) return above > 0;
  if (int above = Compare(rendererA, rendererB)) return above > 0;

  const SceneObject &objectA = a->object(), &objectB = b->object();
  float zA = objectA.Position().z, zB = objectB.Position().z;
  if (zA != zB) return zA < zB;
  return objectA.Parent() == objectB.Parent() && objectA.SiblingIndex() > objectB.SiblingIndex();
}

std::vector<Collider*> GameCursor::GetSortedHits(const std::vector<Collider*>& colliderHits) {
  std::vector<Collider*> sorted = colliderHits;
  StableSort(sorted, IsAbove);
  return sorted;
}
