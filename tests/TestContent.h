#pragma once
#include <string>

#include "engine/content/Folders.h"

// Small scenes and templates that only tests load.
inline const std::string TEST_CONTENT = std::string(CONTENT) + "/../tests/engine/content";
