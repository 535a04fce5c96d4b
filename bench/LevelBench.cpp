#include "bench/LevelBench.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>

#include "engine/platform/App.h"
#include "engine/platform/Files.h"
#include "engine/render/Painter.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"

static constexpr Vec2 kWindow{2560, 1440};

static double Milliseconds(App& app) {
  const auto start = std::chrono::steady_clock::now();
  app.Frame(1 / 60.0f);
  glFinish();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// The name of that level, counted through the whole game, and the median of its frames; no name behind the last one.
static std::pair<std::string, double> TimeLevel(std::size_t number) {
  constexpr int kMostFramesOfStart = 1200, kFirstFrames = 10, kFrames = 61;
  App app("Bench", App::Seen::InWindow, CONTENT, kWindow);
  Content::Get().ChangeScene("MainScene");
  app.Frame(0);
  GameManager& game = *GameManager::Instance();
  LevelManager& levels = *game.levelManager;
  const LevelList all = levels.AllLevelInterfaces();
  if (number >= all.size()) return {};
  levels.levelIndex = all[number]->LevelIndex;
  game.StartGameState = GameStateType::Game;
  auto isInPlay = [&] { return levels.ActiveLevelInterface && levels.ActiveLevelInterface->interactable(); };
  std::function<void()> drawing = std::exchange(World::Get().drawing, nullptr);  // nobody looks yet
  for (int frame = 0; frame < kMostFramesOfStart && !isInPlay(); ++frame) app.Frame(1 / 60.0f);
  World::Get().drawing = std::move(drawing);
  for (int frame = 0; frame < kFirstFrames; ++frame) app.Frame(1 / 60.0f);  // they bring the pictures in
  std::vector<double> times;
  for (int frame = 0; frame < kFrames; ++frame) times.push_back(Milliseconds(app));
  std::ranges::nth_element(times, times.begin() + kFrames / 2);
  return {all[number]->LevelId(), times[kFrames / 2]};
}

static std::map<std::string, double> ReadTable(const std::string& path) {
  std::map<std::string, double> table;
  std::ifstream file(path);
  if (!path.empty() && !file) throw std::runtime_error("there is no file " + path);
  for (std::string line; std::getline(file, line);)
    if (const std::size_t tab = line.find('\t'); tab != line.npos) table[line.substr(0, tab)] = std::atof(&line[tab]);
  return table;
}

void TimeLevels(const std::string& earlier) {
  const std::map<std::string, double> before = ReadTable(earlier);
  auto print = [&](const std::string& name, double now) {
    std::printf("%s\t%.2f", name.c_str(), now);
    if (auto then = before.find(name); then != before.end())
      std::printf("\t%.2f\t%+.0f %%", then->second, (now / then->second - 1) * 100);
    std::printf("\n");
    std::fflush(stdout);
  };
  std::printf("Milliseconds for a frame of %.0f x %.0f%s\n", kWindow.x, kWindow.y,
              before.empty() ? "" : ": now, before");
  const std::string folder = std::filesystem::temp_directory_path() / "in-its-place-bench";
  double sum = 0;
  int count = 0;
  for (;; ++count) {
    Files::SetFolder(folder);
    const auto [name, time] = TimeLevel(count);
    SaveSystem::Forget();
    std::filesystem::remove_all(folder);
    if (name.empty()) break;
    print(name, time);
    sum += time;
  }
  print("Average", sum / count);
}
