// The daily puzzle as a person meets it, day after day.
#include "game/menus/daily/RuzirEdozMenu.h"

#include "engine/content/Texts.h"
#include "engine/maths/DateTime.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "tests/DevicePlayer.h"

namespace {

struct DailyPlayer : DevicePlayer {
  explicit DailyPlayer(With device = With::Mouse, const Setup& setup = {}) : DevicePlayer(device, Now(setup)) {
    SaveSystem::data->seenDTStreakTutorial = true;
  }
  static Setup Now(const Setup& setup) { DateTime::SetNow(DateTime(2027, 3, 1, 14, 20)); return setup; }
  ~DailyPlayer() {
    DateTime::SetNow({});
    EXPECT_EQ(log.errors, std::vector<std::string>());
  }
  RuzirEdozManager& Days() { return *Manager().RuzirEdozManager; }
  void Solved(int streak, int daysAgo) {
    RuzirEdozData& data = SaveSystem::data->ruzirEdozProgress;
    data.m_ruzirEdozHistory.clear();
    for (int day = streak - 1; day >= 0; --day)
      data.m_ruzirEdozHistory.push_back({.levelIndex = 500, .opened = true, .complete = true, .dateString = DateTime::Now().PlusDays(-daysAgo - day).Text(), .solutionIds = {"x"}});
    data.CompleteCount = streak;
    data.CurrentStreak = data.LongestStreak = streak;
    Days().Init(DateTime::Now(), Days().RuzirEdozSequencingDetails, false);
    Frames(3);
  }
  void Open() { Click(At("Post")); Arrive(GameStateType::RuzirEdoz); }
  void Solve() {
    Until("the day", [&] { return Level() && Level()->interactable(); });
    ::Level& level = *Level()->Level();
    level.conditionMet = true, level.solvedSolutionId = "done";
    Manager().levelManager->LevelComplete(*Level(), "done");
    Arrive(GameStateType::RuzirEdoz);
  }
};

TEST(DailyMenuPicture, Bonus) {
  DailyPlayer player(With::Mouse, {.window = Vec2{1920, 1080}});
  player.Solved(27, 1);
  player.Open();
  player.Click(player.At("Letter"));
  player.Wait(2);
  player.Click(player.At("Thing") + Vec2{0, 1});
  player.Solve();
  player.Wait(5);
  for (int i = 10; i < 35; ++i) player.Wait(0.4), player.Look("bonus " + std::to_string(i));
}

TEST(DailyMenuPicture, Broken) {
  for (auto [lang, size] : {std::pair{"en", Vec2{1920, 1080}}, {"de", Vec2{1024, 768}}, {"ja", Vec2{844, 390}}}) {
    DailyPlayer player(With::Mouse, {.window = size});
    for (int i = 0; i < 11; ++i) if (Texts::Get().Locales()[i].code == lang) Texts::Get().Select(i);
    player.Frames(2);
    player.Look("post");
    player.Solved(12, 2);
    player.Open();
    player.Wait(1);
    player.Look("risk");
    player.Click(player.At("Leave Street"));
    player.Arrive(GameStateType::Title);
    player.Solved(12, 4);
    player.Open();
    player.Look("broken 1");
    player.Wait(1.5);
    player.Look("broken 2");
    player.Wait(4);
    player.Click(player.At("Letter"));
    player.Wait(3);
    player.Look("broken 3");
  }
}

}  // namespace
