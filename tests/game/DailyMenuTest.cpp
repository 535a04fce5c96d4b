// The daily puzzle as a person meets it, day after day.
#include "game/menus/daily/RuzirEdozMenu.h"

#include "engine/maths/DateTime.h"
#include "game/flow/GameManager.h"
#include "tests/DevicePlayer.h"

namespace {

TEST(DailyMenuPicture, Morning) {
  DateTime::SetNow(DateTime(2027, 3, 1, 14, 20));
  Player player{{.window = Vec2{1920, 1080}}};
  player.Manager().SetGameState<RuzirEdoz_GameState>();
  player.Arrive(GameStateType::RuzirEdoz);
  player.Wait(0.3);
  player.Look("morning");
  player.Wait(2);
  player.Look("tutorial");
  player.Click(player.At("Confirm"));
  player.Wait(1);
  player.Click(player.At("Letter"));
  for (int i = 0; i < 6; ++i) player.Wait(0.25), player.Look("opens " + std::to_string(i));
  player.Wait(1);
  player.Look("opened");
}

}  // namespace
