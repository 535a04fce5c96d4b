#pragma once
#include <vector>

#include "engine/core/Ref.h"

class DragObjectBase;
class LevelObject;

// What the hand could take away now: a door, or what hasn't come yet, is not among it.
std::vector<DragObjectBase*> LooseThings(const std::vector<Ref<LevelObject>>& objects);
