#pragma once
#include "engine/content/Content.h"
#include "engine/core/SceneObject.h"
#include "tests/levels/LevelPlayer.h"

// How any day of a level is solved, where that takes more than putting things on their places.
struct DaySolution {
  DaySolution(const std::string& content, Move solve) { All().emplace_back(content, std::move(solve)); }

  static std::vector<std::pair<std::string, Move>>& All() {
    static std::vector<std::pair<std::string, Move>> all;
    return all;
  }
};

// What draws the days of a level, which isn't played meanwhile. The game has to run.
template <class Randomizer> Randomizer& DaysOf(const std::string& content) {
  SceneObject& unseen = *NewObject("Unseen");
  unseen.SetActive(false);
  return *Instantiate(*Content::Get().GetTemplate(content), &unseen)->Get<Randomizer>();
}
