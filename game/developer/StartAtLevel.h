#pragma once
#include <string>
#include <vector>

class LevelInterface;

// For those who make levels. A level may be called as the game calls it, or as its file; an unknown one throws what has
// to be done.
LevelInterface& FindLevel(const std::string& name);
std::vector<std::string> LevelsInContent();  // such as "levels/pencils", with or without a line in the campaign

// Opens the game in that level, as if the player had come that far; or in the day that such a seed makes of it, if that
// isn't below 0. Before anything in the scene has started.
void StartAtLevel(const std::string& name, int seed = -1);
