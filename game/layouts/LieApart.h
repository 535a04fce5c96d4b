#pragma once
#include <vector>

#include "engine/core/Ref.h"

class Collider;

// Moves what was thrown onto a table, so that nothing is lost under another thing: each lies as near to where it fell
// as there is room, and off what is taken. On a full table they cover as little of each other as can be.
void LieApart(const std::vector<Collider*>& things, const Collider& table, const std::vector<Ref<Collider>>& taken);
