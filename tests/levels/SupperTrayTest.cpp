#include "game/audio/Music.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const Vec2 s_dish{-4.8f, -0.2f}, s_plate{-1.4f, 0.05f};

const LevelSolution s_served{"Supper Tray", "Served", {Put("Fish", s_dish), Put("Biscuit", s_plate)}};

TEST(SupperTray, LosesTheFishFromAnythingButTheCatsOwnDish) {
  LevelPlayer player("Supper Tray");
  const auto isTaken = [&](const char* from) {
    player.Wait(2.5f);
    EXPECT_LT(Length(player.At("Fish") - player.At("Hoard")), 0.3f) << from;
    EXPECT_TRUE(player.Loose("Fish").TakesInput());
    EXPECT_EQ(player.Solution(), "");
  };
  player.Put("Biscuit", s_dish);
  player.Put("Fish", s_plate);
  isTaken("from our plate");
  EXPECT_LT(Length(player.At("Biscuit") - s_dish), 0.3f) << "nobody wants that";
  player.Try("Fish", {-3, 2});
  isTaken("from beside it");
  player.Put("Biscuit", s_plate);
  player.Put("Fish", s_dish);
  player.Until("the cat has our plate", [&] { return player.Solution() == "Served"; }, 4);
  player.Until("we have its dish", [&] { return Length(player.At("Fork") - player.At("Bite")) < 0.1f; }, 8);
}

TEST(SupperTray, StartsTheGramophoneNextDoor) {
  LevelPlayer player("Supper Tray");
  for (const Move& move : s_served.moves) move(player);
  player.Until("the music comes from there", [] { return Music::Instance()->GetMixerGroup() == "Gramophone"; }, 5);
  player.GoOn();
  player.GoesOnTo("Gramophone");
  player.Wait(3);
  EXPECT_EQ(player.Solution(), "");
  for (const LevelSolution& solution : LevelSolution::All())
    if (solution.level == "Gramophone")
      for (const Move& move : solution.moves) move(player);
  player.Until("it plays", [&] { return player.Solution() != ""; }, 5);
  EXPECT_EQ(Music::Instance()->GetMixerGroup(), "Music");
}

}  // namespace
