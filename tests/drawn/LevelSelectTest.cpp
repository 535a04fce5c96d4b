// The level select as it looks on three kinds of screen.
#include <cmath>

#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "tests/Player.h"
#include "tests/drawn/DrawnScene.h"

namespace {

struct LevelSelectScreens : testing::TestWithParam<Vec2> {
  static void SetUpTestSuite() { DrawnScene::CloseScreen(); }
  Player player{{.window = GetParam()}};

  // In few frames, which take long to draw without a graphics card.
  void Pass(float seconds) {
    for (float left = seconds; left > 0; left -= 0.1f) player.app.Frame(0.1f);
  }
  static bool Shows(const Pixels& shown, Vec2 point, Color ink) {
    const Color seen = DrawnScene::At(shown, point);
    return std::abs(seen.r - ink.r) + std::abs(seen.g - ink.g) + std::abs(seen.b - ink.b) < 0.05f;
  }
};

TEST_P(LevelSelectScreens, GrowALevelOutOfItsPicture) {
  const LevelList& levels = player.Manager().levelManager->LevelInterfaces;
  for (int i = 0; i < 5; ++i) {
    SaveSystem::data->SaveLevelData(*levels[i], "");
    SaveData::LevelCompletionData& record = *levels[i]->GetLevelCompletionData();
    if (levels[i]->SolutionCount > 0 && i < 4) record.solutions = {{"Draggables_0"}};
    record.unlockedOnLevelSelect = i < 3;
  }
  player.Manager().SetGameState<Levels_GameState>();
  Pass(0.7f);
  player.Click({0, -2.9f});
  Pass(0.3f);
  player.Look("levels unlock");
  Pass(2.5f);

  const Vec2 picture = player.At(levels[4]->LevelId()), corner = picture + Vec2{-0.95f, 0.95f};
  const Color wall = levels[2]->BackgroundColor;
  player.Point(picture);
  Pass(0.8f);
  Pixels shown = player.Look("levels");
  EXPECT_TRUE(Shows(shown, corner, wall));
  bool isFramed = false;
  for (float up = 0.1f; up < 0.5f; up += 0.05f) isFramed |= !Shows(shown, corner + Vec2{0, up}, wall);
  EXPECT_TRUE(isFramed);
  player.Click(picture);
  Pass(0.7f);
  player.Look("levels chosen");
  Pass(0.3f);
  shown = player.Look("levels left");
  for (const Vec2 end : {Vec2{-8.8f, -4.9f}, {8.8f, -4.9f}, {-8.8f, 4.9f}}) EXPECT_TRUE(Shows(shown, end, wall));
  EXPECT_EQ(player.log.errors, std::vector<std::string>());
}

INSTANTIATE_TEST_SUITE_P(On, LevelSelectScreens, testing::Values(Vec2{1920, 1080}, Vec2{2400, 1080}, Vec2{1024, 768}));
}  // namespace
