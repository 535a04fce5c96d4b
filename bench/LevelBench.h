#pragma once
#include <string>

// Plays the first seconds of every level at 2560 × 1440 and prints how long a frame of each takes. Given the file of
// an earlier table, it sets that beside it.
void TimeLevels(const std::string& earlier);
