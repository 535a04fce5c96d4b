#pragma once
#include <string>

// Plays the first seconds of every level and prints what a frame of each costs at 1920 × 1080, and how much memory the
// game takes while all are played in one go. Given the file of an earlier table, it sets that beside it.
void TimeLevels(const std::string& earlier);
