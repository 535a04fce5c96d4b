#pragma once
#include <string>
#include <vector>

class LevelInterface;

// For those who make levels. A level may be called as the game calls it, or as its file; an unknown one throws what has
// to be done.
LevelInterface& FindLevel(const std::string& name);
std::vector<std::string> LevelsInContent();  // such as "levels/pencils", with or without a line in the campaign

// Opens the game in that level, as if the player had come that far. Before anything in the scene has started. A kind of
// day is laid out from the seed; with a solution, as for a player who has found that one earlier in the day.
void StartAtLevel(const std::string& name, int seed = 0, const std::string& found = "");
