#pragma once
#include <vector>

#include "engine/core/Ref.h"

class LevelInterface;
using LevelList = std::vector<Ref<LevelInterface>>;
