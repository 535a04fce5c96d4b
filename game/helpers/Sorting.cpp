/*
 * Sets and compares the layers and orders by which things are drawn. The setters write to a
 * renderer and, on request, to the sorting group on the same object, so that both agree. The
 * lookups climb from an object through the groups above it. To compare two objects,
 * GetRelativeSortingGroups and IsListedAfter look at the branches below the lowest object that
 * holds both.
 */
#include "game/helpers/Sorting.h"

#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Search.h"

namespace Helpers {

// Null both when no syncing is wanted and when the object has no group, so callers need just one
// check.
static SortingGroup* GroupToSync(const Renderer& renderer, bool syncSortGroup) {
  return syncSortGroup ? renderer.object().Get<SortingGroup>() : nullptr;
}

void DrawWith(Renderer& renderer, const Renderer& other, int inFront) {
  // Takes over the other's layer as well, since the order is counted from the other's within that
  // layer: next to an order of 5, inFront 1 gives 6 and -1 gives 4.
  SetRendererSortOrder(renderer, other.sortingOrder + inFront, other.sortingLayer, true);
}

void SetGroupSortOrder(SortingGroup& group, int order, SortingLayer layer) {
  group.sortingOrder = order;
  group.sortingLayer = layer;
}

void SetRendererSortOrder(Renderer& renderer, int order, bool syncSortGroup) {
  renderer.sortingOrder = order;
  if (SortingGroup* group = GroupToSync(renderer, syncSortGroup)) group->sortingOrder = order;
}

void SetRendererSortOrder(Renderer& renderer, int order, SortingLayer layer, bool syncSortGroup) {
  SetRendererSortLayer(renderer, layer, syncSortGroup);
  SetRendererSortOrder(renderer, order, syncSortGroup);
}

void SetRendererSortLayer(Renderer& renderer, SortingLayer layer, bool syncSortGroup) {
  renderer.sortingLayer = layer;
  if (SortingGroup* group = GroupToSync(renderer, syncSortGroup)) group->sortingLayer = layer;
}

std::optional<std::pair<SortingLayer, int>> GetPriorityRenderingSortDetails(const SceneObject& objToTest) {
  // A group on the object comes before its sprite. With neither there is no answer, which differs
  // from a layer and order of 0.
  if (auto* group = objToTest.Get<SortingGroup>()) return {{group->sortingLayer, group->sortingOrder}};
  if (auto* renderer = objToTest.Get<SpriteRenderer>()) return {{renderer->sortingLayer, renderer->sortingOrder}};
  return {};
}

SortingGroup* GetPrioritySortingGroup(const SceneObject& objToTest) {
  SortingGroup* highest = nullptr;
  for (SortingGroup* group : FindComponentsInParents<SortingGroup>(objToTest))
    if (!highest || group->sortingLayer > highest->sortingLayer) highest = group;
  return highest;
}

SortingGroup* GetTopmostSortingGroup(const SceneObject& objToTest) {
  std::vector<SortingGroup*> groups = FindComponentsInParents<SortingGroup>(objToTest);
  // Relies on the list running upwards from the object, so that its last entry is the highest.
  return groups.empty() ? nullptr : groups.back();
}

static SortingGroup* OutermostGroupBelow(const SceneObject& ancestor, const SceneObject& obj,
                                         const SceneObject& other) {
  SortingGroup* outermost = nullptr;
  // Each group found higher up replaces the one before, so the last one left is nearest to the
  // ancestor. The ancestor has to be obj itself or above it, or the climb would run past the root.
  for (const SceneObject* object = &obj; object != &ancestor; object = object->Parent())
    if (SortingGroup* group = object->Get<SortingGroup>(); group && object != &other && object->IsActive())
      outermost = group;
  return outermost;
}

static const SceneObject* CommonAncestor(const SceneObject& objA, const SceneObject& objB) {
  // Climbs from objA, which may itself be the result, until objB lies in the same subtree. Objects
  // in separate trees give null.
  const SceneObject* common = &objA;
  while (common && !objB.IsIn(*common)) common = common->Parent();
  return common;
}

SortingGroups GetRelativeSortingGroups(const SceneObject& objA, const SceneObject& objB) {
  SortingGroups groups{GetPrioritySortingGroup(objA), GetPrioritySortingGroup(objB)};
  if (!groups.A || !groups.B) return groups;
  const SceneObject* common = CommonAncestor(objA, objB);
  if (!common) return groups;

  // From here on a group around both objects no longer counts, as it can't tell them apart. One
  // side may stay null while the other has a group.
  groups = {OutermostGroupBelow(*common, objA, objB), OutermostGroupBelow(*common, objB, objA)};
  if (groups.A || groups.B) return groups;
  std::vector<SortingGroup*> all = FindComponentsInChildren<SortingGroup>(*common);
  // FindComponentsInChildren leaves out the object's own group unless it is the only one, so this
  // passes just when the common object carries the sole group in its subtree.
  if (all.size() != 1 || &all[0]->object() != common) return groups;
  return {common == &objB ? nullptr : all[0], common == &objA ? nullptr : all[0]};  // a group around nothing but them
}

bool IsListedAfter(const SceneObject& objA, const SceneObject& objB) {
  const SceneObject* common = CommonAncestor(objA, objB);
  // Where one object lies within the other, or they share no tree, neither is listed after the
  // other. The climb below also needs this check: starting at the common object, it would never
  // meet it as a parent.
  if (!common || common == &objA || common == &objB) return false;
  auto line = [common](const SceneObject* part) {
    while (part->Parent() != common) part = part->Parent();
    return part->SiblingIndex();
  };
  // Compares the two branches and not the objects' own places in them: a branch at index 4 comes
  // after one at index 1, however deep the objects lie.
  return line(&objA) > line(&objB);
}

}  // namespace Helpers
