#pragma once
#include <optional>

#include "engine/render/Renderer.h"

// What is drawn above what. Of a group, all is drawn as one thing: two objects are compared by the outermost groups
// that they don't share.
namespace Helpers {

// ---- In play, only these write it, and HandOrder, which hands out the places of what the hand has moved.

// As high as another one, or so many places in front of it; and a sorting group on its own object, too.
void DrawWith(Renderer& renderer, const Renderer& other, int inFront = 0);

// With `syncSortGroup`, a sorting group on the renderer's own object follows.
void SetRendererSortOrder(Renderer& renderer, int order, bool syncSortGroup = false);
void SetRendererSortOrder(Renderer& renderer, int order, SortingLayer layer, bool syncSortGroup = false);
void SetRendererSortLayer(Renderer& renderer, SortingLayer layer, bool syncSortGroup = false);
void SetGroupSortOrder(SortingGroup& group, int order, SortingLayer layer);

// ---- Who is above whom

// Of its sorting group, or else of its sprite renderer; nothing without either.
std::optional<std::pair<SortingLayer, int>> GetPriorityRenderingSortDetails(const SceneObject& objToTest);

// Above the object; its own group only when there is no other. Null without any.
SortingGroup* GetPrioritySortingGroup(const SceneObject& objToTest);  // on the highest layer, there the nearest
SortingGroup* GetTopmostSortingGroup(const SceneObject& objToTest);   // the outermost

struct SortingGroups {
  SortingGroup *A, *B;  // either may be null
};
SortingGroups GetRelativeSortingGroups(const SceneObject& objA, const SceneObject& objB);

// In the level's list, which decides between things of the same order. Neither does when one lies in the other.
bool IsListedAfter(const SceneObject& objA, const SceneObject& objB);

}  // namespace Helpers
