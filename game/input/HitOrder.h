#pragma once
#include <vector>

class Collider;

namespace Helpers {

// Of the colliders under the pointer, those drawn above or below the given one, topmost first. None when it is not
// among them.
std::vector<Collider*> GetHitsAbove(const Collider& collider, const std::vector<Collider*>& hits);
std::vector<Collider*> GetHitsBelow(const Collider& collider, const std::vector<Collider*>& hits);

}  // namespace Helpers
