/*
 * Finds objects above or below another one by tag or branch, and changes layers throughout a
 * subtree. Searches upwards follow the parents one by one, while those downwards filter the flat
 * list from Tree.
 */
#include "game/helpers/Hierarchy.h"

#include "engine/core/Layers.h"

namespace Helpers {

SceneObject* FindParentWithTag(const SceneObject& childObject, std::string_view tag) {
  for (SceneObject* parent = childObject.Parent(); parent; parent = parent->Parent())
    if (parent->tag == tag) return parent;
  return nullptr;
}

SceneObject* FindChildWithTag(const SceneObject& parent, std::string_view tag) {
  std::vector<SceneObject*> found = FindChildrenWithTag(parent, tag);
  return found.empty() ? nullptr : found[0];
}

std::vector<SceneObject*> FindChildrenWithTag(const SceneObject& parent, std::string_view tag) {
  std::vector<SceneObject*> found = parent.Tree();
  // Tree also lists the object it starts from, which must not count as its own child even when it
  // has the tag.
  std::erase_if(found, [&](SceneObject* object) { return object == &parent || object->tag != tag; });
  return found;
}

SceneObject* GetChildOfAncestor(const SceneObject& obj, const SceneObject& ancestor) {
  for (SceneObject* object : obj.Ancestry())
    if (object->Parent() == &ancestor) return object;
  // Reached when obj does not lie below the ancestor, also when the two are the same object.
  return nullptr;
}

bool HasLayer(const SceneObject& obj, LayerName layer) { return obj.Layer() == layer; }

void SetLayerRecursively(SceneObject* obj, LayerName newLayer) {
  if (!obj) return;
  for (SceneObject* object : obj->Tree()) object->SetLayer(newLayer);
}

void ToggleEnabled(Component* component) {
  if (!component) return;
  // Remembered before the first switch, so that a disabled component is on only for a moment and
  // ends up disabled again.
  bool isEnabled = component->IsEnabled();
  component->SetEnabled(!isEnabled);
  component->SetEnabled(isEnabled);
}

}  // namespace Helpers
