#pragma once
#include <vector>

class ClickTrigger;
class Collider;
class SceneObject;

namespace Helpers {

// Of the colliders under the pointer, those drawn above or below the given one, topmost first. None when it is not
// among them.
std::vector<Collider*> GetHitsAbove(const Collider& collider, const std::vector<Collider*>& hits);
std::vector<Collider*> GetHitsBelow(const Collider& collider, const std::vector<Collider*>& hits);

// What hears a press on it: a trigger on the layer of that name, or the one beside a level object that takes no input
// any more. Null when nothing does.
ClickTrigger* TriggerOf(const SceneObject& hit);

}  // namespace Helpers
