// temporary: not to be committed
#include <cstdlib>
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/SaveSystem.h"
#include "engine/content/Texts.h"
#include "tests/Player.h"
#include "tests/drawn/DrawnScene.h"

static void Solve(Player& player) {
  for (auto [thing, x] : {std::pair{"Tomato Pencil", 0.75f}, {"Honey Pencil", 2.65f}, {"Lagoon Pencil", 4.55f}, {"Plum Pencil", 6.45f}}) {
    player.Drag(thing, {x, 0});
    player.Wait(0.5f);
  }
}
TEST(Tmp, Burst) {
  DrawnScene::CloseScreen();
  Player player({.window = Vec2{960, 540}});
  player.Begin("Pencils");
  SaveSystem::data->seenMultipleSolutionTutorial = true;
  Solve(player);
  player.Until("solved", [&] { return player.Level()->Completed(); });
  for (int i = 0; i < 75; ++i) {
    char name[32];
    std::snprintf(name, sizeof name, "burst %03d", i);
    Player::Look(name);
    player.Frames(4);
  }
}
TEST(Tmp, Screens) {
  DrawnScene::CloseScreen();
  for (Vec2 size : {Vec2{1920, 1080}, Vec2{2400, 1080}, Vec2{1024, 768}}) {
    Player player({.window = size});
    player.Begin("Pencils");
    Solve(player);
    player.Until("solved", [&] { return player.Level()->Completed(); });
    player.Wait(1.9f);
    Player::Look("a star");
    player.Wait(1.2f);
    Player::Look("b bar");
    player.Wait(1.5f);
    Player::Look("c dialog");
    player.Click(player.At("Confirm"));
    player.Wait(2);
    Player::Look("d bar again");
    player.Click({0, 3});
    player.Wait(1.5f);
    Player::Look("e tab");
    player.Manager().SetGameState<ReplayUI_GameState>();
    player.Wait(2);
    Player::Look("f replay");
  }
}
