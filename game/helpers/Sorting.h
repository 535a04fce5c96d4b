#pragma once
#include <optional>

#include "engine/render/Renderer.h"

// What is drawn above what. Of a group, all is drawn as one thing: two objects are compared by the outermost groups
// that they don't share.
namespace Helpers {

// With `syncSortGroup`, a sorting group on the renderer's own object follows.
void SetRendererSortOrder(Renderer& renderer, int order, bool syncSortGroup = false);
void SetRendererSortOrder(Renderer& renderer, int order, SortingLayer layer, bool syncSortGroup = false);
void SetRendererSortLayer(Renderer& renderer, SortingLayer layer, bool syncSortGroup = false);

// Of its sorting group, or else of its sprite renderer; nothing without either.
std::optional<std::pair<SortingLayer, int>> GetPriorityRenderingSortDetails(const SceneObject& objToTest);

// Above the object; its own group only when there is no other. Null without any.
SortingGroup* GetPrioritySortingGroup(const SceneObject& objToTest);  // on the highest layer, there the nearest
SortingGroup* GetTopmostSortingGroup(const SceneObject& objToTest);   // the outermost

struct SortingGroups {
  SortingGroup *A, *B;  // either may be null
};
SortingGroups GetRelativeSortingGroups(const SceneObject& objA, const SceneObject& objB);

}  // namespace Helpers
