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

TEST(DailyMenuPicture, Title) {
  for (Vec2 size : {Vec2{1920, 1080}}) {
    Player player{{.window = size}};
    player.Look("title");
    player.LookAtWorld("DLC1"), player.Wait(1);
    player.Look("title1");
    player.LookAtWorld("DLC2"), player.Wait(1);
    player.Look("title2");
  }
}

TEST(DailyMenuPicture, Round) {
  DateTime::SetNow(DateTime(2027, 3, 1, 14, 20));
  Player player{{.window = Vec2{1920, 1080}}};
  RuzirEdozData& data = SaveSystem::data->ruzirEdozProgress;
  SaveSystem::data->seenDTStreakTutorial = true;
  for (int day = 1; day <= 13; ++day)
    data.m_ruzirEdozHistory.push_back({.levelIndex = 500, .opened = true, .complete = true, .dateString = DateTime(2027, 2, 15 + day).Text(), .solutionIds = {"x"}});
  data.CompleteCount = 37, data.CurrentStreak = data.LongestStreak = 13;
  player.Manager().RuzirEdozManager->SetStreakData(13, 13);
  player.Click(player.At("Post"));
  player.Arrive(GameStateType::RuzirEdoz);
  player.Wait(1);
  player.Look("a morning");
  player.Click(player.At("Letter"));
  for (int i = 0; i < 6; ++i) player.Wait(0.25), player.Look("b opens " + std::to_string(i));
  player.Wait(2);
  player.Look("c opened");
  player.Click(player.At("Thing") + Vec2{0, 1});
  for (int i = 0; i < 6; ++i) player.Wait(0.25), player.Look("d chosen " + std::to_string(i));
  player.Until("the day", [&] { return player.Level() && player.Level()->interactable(); });
  player.Look("e level");
  ::Level& level = *player.Level()->Level();
  level.conditionMet = true, level.solvedSolutionId = "done";
  player.Manager().levelManager->LevelComplete(*player.Level(), "done");
  player.Arrive(GameStateType::RuzirEdoz);
  for (int i = 10; i < 44; ++i) player.Wait(0.25), player.Look("f back " + std::to_string(i));
  for (const std::string& error : player.log.errors) ADD_FAILURE() << error;
}

}  // namespace
