#pragma once
#include "engine/core/SceneObject.h"

// The tree around an object, by tags and layers.
namespace Helpers {

// Null when none has it. The first one looks above the object, the other ones below it, depth first.
SceneObject* FindParentWithTag(const SceneObject& childObject, std::string_view tag);
SceneObject* FindChildWithTag(const SceneObject& parent, std::string_view tag);
std::vector<SceneObject*> FindChildrenWithTag(const SceneObject& parent, std::string_view tag);
SceneObject* GetChildOfAncestor(const SceneObject& obj, const SceneObject& ancestor);  // the branch in which it lies

bool HasLayer(const SceneObject& obj, LayerName layer);
void SetLayerRecursively(SceneObject* obj, LayerName newLayer);  // may be missing

// From here on it is no longer among its parent's children; it ends with the frame.
inline void DestroyContextual(SceneObject* obj) { DestroyAtFrameEnd(obj); }
inline void DestroyContextual(Component* component) { DestroyAtFrameEnd(component); }

void ToggleEnabled(Component* component);  // there and back, so that what it touches is detected anew; may be missing

}  // namespace Helpers
