// A long campaign on the level select.
#include <chrono>
#include <filesystem>

#include "bench/Bench.h"
#include "engine/platform/App.h"
#include "engine/platform/Files.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "game/menus/levelselect/LevelSelect.h"
#include "game/menus/levelselect/LevelsTrack.h"

static constexpr int kLevels = 300;

namespace {
// A running game whose campaign is stretched to 300 levels, with the level select ready to open.
// One at a time: the folder is shared and is removed at the end.
struct LongCampaign {
  std::string folder = std::filesystem::temp_directory_path() / "in-its-place-bench";
  std::optional<App> app;
  LevelSelect* menu = nullptr;

  LongCampaign() {
    Files::SetFolder(folder);
    app.emplace("Bench", App::Seen::NotAtAll);
    Content::Get().ChangeScene("MainScene");
    for (int i = 0; i < 60; ++i) Frame();
    LevelManager& levels = *GameManager::Instance()->levelManager;
    // A copy, because the list itself grows in the loop.
    const LevelList own = levels.LevelInterfaces;
    while (levels.LevelCount() < kLevels) {
      const int index = levels.LevelCount();
      // Takes the game's own levels by turns and leaves out the first. With 5 of them, index 7
      // copies own[1 + 7 % 4], which is own[4]. There must be at least two, or the remainder would
      // be by zero.
      auto& entry = *Instantiate(own[1 + index % (own.size() - 1)]->object())->Get<LevelInterface>();
      entry.object().name = "Level " + std::to_string(index);
      entry.LevelIndex = index;
      levels.LevelInterfaces.push_back(&entry);
      SaveSystem::data->SaveLevelData(entry, "");
    }
    // After the loop, so that the copies' records are unlocked too, and before Init, so that the
    // menu meets the finished campaign.
    for (auto& record : SaveSystem::data->levelCompletionData) record.unlockedOnLevelSelect = true;
    menu = MenuManager::Instance()->GetMenu<LevelSelect>();
    menu->Init(nullptr);
  }
  ~LongCampaign() {
    // The game goes first, while its save data and folder still exist.
    app.reset();
    SaveSystem::Forget();
    std::filesystem::remove_all(folder);
  }

  void Frame() { app->Frame(1 / 60.0f); }
  // The longest counts, since one slow frame is what a player notices. The change of state is
  // timed as part of the first.
  double Open() {  // the microseconds of its longest frame
    double longest = 0;
    for (int i = 0; i < 60; ++i) {
      auto start = std::chrono::steady_clock::now();
      if (i == 0) GameManager::Instance()->SetGameState<Levels_GameState>();
      Frame();
      const std::chrono::duration<double, std::micro> taken = std::chrono::steady_clock::now() - start;
      longest = std::max(longest, taken.count());
    }
    if (!menu->Interactive()) throw std::runtime_error("it is not open");
    return longest;
  }
};
}  // namespace

static Bench s_open("300 levels opened, in 0.2 seconds", 1, [](Bench& bench) {
  LongCampaign game;
  bench.Compare(game.Open(), 200'000);
});

static Bench s_scroll("300 levels scrolled, in a fifth of a frame", 1, [](Bench& bench) {
  LongCampaign game;
  game.Open();
  bench.Compare(
      [&] {
        // The push changes its sign at the middle, so the track is kept moving to and fro.
        game.menu->levelsTrack->PushScroll(game.menu->levelsTrack->Position() < 0.5f ? 1 : -1);
        game.Frame();
      },
      1'000'000 / 60.0 / 5);
});
