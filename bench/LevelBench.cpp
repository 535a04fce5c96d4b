/*
 * Goes through the levels in turn and measures memory first, without a window, then in a window
 * the cost of drawn frames, of frames without drawing, and of the pictures held. PlayAll leads
 * both passes: it starts a level with drawing switched off, puts drawing back, calls the measure
 * and stops the level. Each pass owns a Newcomer, which holds the App and a scratch folder, and
 * the first is gone before the second is made. The table printed is tab-separated, so that
 * ReadTable can take it in as the earlier one of a later run.
 */
#include "bench/LevelBench.h"

#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>

#include "engine/platform/App.h"
#include "engine/platform/Files.h"
#include "engine/render/Painter.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/services/DynamicResolution.h"

static constexpr Vec2 kWindow{1920, 1080};
static constexpr float kFrame = 1 / 60.0f;
static constexpr double kMostMemory = 100, kMostPictures = 250;  // megabytes
static constexpr double kMostDrawn = 4 * 40, kMostBeside = 2;    // milliseconds; four cores draw a frame in 40

// The caller picks the clock. That of the process adds up the time of all its threads, so it can
// exceed the time that passes; that of the thread counts the calling one alone.
template <class Code> static double Milliseconds(clockid_t clock, Code code) {
  auto now = [&] {
    timespec time;
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) * 1000 + static_cast<double>(time.tv_nsec) / 1e6;
  };
  const double start = now();
  code();
  return now() - start;
}

// Each content once: the days of past and coming winters have the same as the first ones.
static LevelList AllLevels(const LevelManager& levels) {
  LevelList all = levels.AllLevelInterfaces();
  // `emplace` reports false for a pair that is in the set already, so the first level of each kind
  // stays and later ones are erased.
  std::set<std::pair<std::string, bool>> seen;
  std::erase_if(all,
                [&](LevelInterface* level) { return !seen.emplace(level->ContentKey, level->IsRandomizable).second; });
  return all;
}

// One after the other, as a player comes through them.
template <class Measure> static void PlayAll(App& app, Measure measure) {
  // 1,200 frames are 20 seconds of game time. The wait ends there even if the level isn't in play
  // yet, so one that never starts can't hang the whole run.
  constexpr int kMostFramesOfStart = 1200, kFramesOfEnd = 10;
  GameManager& game = *GameManager::Instance();
  LevelManager& levels = *game.levelManager;
  auto isInPlay = [&] { return levels.ActiveLevelInterface && levels.ActiveLevelInterface->interactable(); };
  for (const LevelInterface* level : AllLevels(levels)) {
    // Taken out while the level starts, which saves the time of drawing it. It has to be back
    // before `measure`, which may draw.
    std::function<void()> drawing = std::exchange(World::Get().drawing, nullptr);  // nobody looks yet
    levels.levelIndex = level->LevelIndex;
    levels.StartLevel(0, true, false, level->IsRandomizable ? 0 : -1);
    for (int frame = 0; frame < kMostFramesOfStart && !isInPlay(); ++frame) app.Frame(kFrame);
    World::Get().drawing = std::move(drawing);
    measure(level->LevelId());
    levels.StopGame(true);
    for (int frame = 0; frame < kFramesOfEnd; ++frame) app.Frame(kFrame);
  }
}

// Keeps the name before the first tab and the number after it: "A<tab>12.5<tab>3" gives 12.5 for
// A, and the later columns are passed over. Lines without a tab, such as headings, are skipped. An
// empty path gives an empty table, but a path that can't be opened throws.
static std::map<std::string, double> ReadTable(const std::string& path) {
  std::map<std::string, double> table;
  std::ifstream file(path);
  if (!path.empty() && !file) throw std::runtime_error("there is no file " + path);
  for (std::string line; std::getline(file, line);)
    if (const std::size_t tab = line.find('\t'); tab != line.npos) table[line.substr(0, tab)] = std::atof(&line[tab]);
  return table;
}

// The second number in statm is the count of resident pages. 25,600 pages of 4,096 bytes make 100
// megabytes.
static double ResidentMegabytes() {
  std::size_t total = 0, pages = 0;
  std::ifstream("/proc/self/statm") >> total >> pages;
  return static_cast<double>(pages * sysconf(_SC_PAGESIZE)) / (1 << 20);
}

struct Newcomer {  // with files of its own
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / "in-its-place-bench";
  App app;
  explicit Newcomer(App::Seen seen) : app("Bench", seen, CONTENT, kWindow) {
    std::filesystem::remove_all(folder);  // of one that was interrupted
    Files::SetFolder(folder);
    Content::Get().ChangeScene("MainScene");
    // A frame of no length, run before the scene's objects are looked up below.
    app.Frame(0);
    World::Get().Find<DynamicResolution>()->dynamicResolutionEnabled = false;  // or less is drawn on a busy machine
    GameManager::Instance()->StartGameState = GameStateType::Game;             // no menu lies over the levels
    app.Frame(kFrame);
    SaveSystem::data->seenColourAssistPrompt = true;  // it would lie over them
  }
  ~Newcomer() { SaveSystem::Forget(), std::filesystem::remove_all(folder); }
};

// Without a window no pictures are read.
static void MeasureMemory() {
  constexpr int kRounds = 3;
  Newcomer player(App::Seen::NotAtAll);
  std::printf("Megabytes of the game without pictures, most in each of %d rounds through all levels:", kRounds);
  for (int round = 0; round < kRounds; ++round) {
    // Starts afresh in each round, so memory that isn't given back shows as a figure that climbs
    // from round to round.
    double most = 0;
    PlayAll(player.app, [&](const std::string&) { most = std::max(most, ResidentMegabytes()); });
    std::printf(" %.0f%s", most, most > kMostMemory ? " TOO MUCH" : "");
    std::fflush(stdout);
  }
  std::printf("\n");
}

void TimeLevels(const std::string& earlier) {
  const std::map<std::string, double> before = ReadTable(earlier);
  MeasureMemory();
  std::printf(
      "For a frame of %.0f x %.0f: milliseconds of all cores together%s, at most %.0f; of the processor beside "
      "drawing, at most %.0f; megabytes of pictures, at most %.0f\n",
      kWindow.x, kWindow.y, before.empty() ? "" : " and before", kMostDrawn, kMostBeside, kMostPictures);
  double sum = 0;
  int count = 0;
  Newcomer player(App::Seen::InWindow);
  PlayAll(player.app, [&](const std::string& name) {
    constexpr int kFirstFrames = 5, kFrames = 12;
    // glFinish waits until the drawing is done, so that work the driver put off falls into the
    // frame that caused it.
    const auto draw = [&] { player.app.Frame(kFrame), glFinish(); };
    for (int frame = 0; frame < kFirstFrames; ++frame) draw();  // they bring the pictures in
    double drawn = 1e9;                                         // the least: others may use the machine
    for (int frame = 0; frame < kFrames; ++frame) drawn = std::min(drawn, Milliseconds(CLOCK_PROCESS_CPUTIME_ID, draw));
    // Without the drawing function a World frame is the game's own work, which is timed on this
    // thread only. It is put back afterwards for the levels to come.
    const std::function<void()> drawing = std::exchange(World::Get().drawing, nullptr);
    double beside = 1e9;
    for (int frame = 0; frame < kFrames; ++frame)
      beside = std::min(beside, Milliseconds(CLOCK_THREAD_CPUTIME_ID, [] { World::Get().Frame(kFrame); }));
    World::Get().drawing = drawing;
    const double pictures = static_cast<double>(Painter::Get().sprites.Bytes()) / 1e6;
    std::printf("%s\t%.1f", name.c_str(), drawn);
    // A level drawn in 50 ms that took 40 before prints +25 %. Levels the earlier table doesn't
    // know get no such columns.
    if (auto then = before.find(name); then != before.end())
      std::printf("\t%.1f\t%+.0f %%", then->second, (drawn / then->second - 1) * 100);
    const bool isTooMuch = drawn > kMostDrawn || beside > kMostBeside || pictures > kMostPictures;
    std::printf("\t%.2f\t%.0f%s\n", beside, pictures, isTooMuch ? "\tTOO MUCH" : "");
    std::fflush(stdout);
    sum += drawn, ++count;
  });
  std::printf("Average\t%.1f\n", sum / count);
}
