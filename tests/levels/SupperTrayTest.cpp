#include "engine/maths/Numbers.h"
#include "game/audio/Music.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const Move s_serve = Put("Tray", {-4.45f, 0.05f});
const Vec2 s_dish{4.1f, -2.65f}, s_plate{6.9f, -2.45f};  // on the tray

const Vec2 s_servedDish{-5.95f, -0.15f}, s_servedPlate{-3.15f, 0.05f};

const LevelSolution s_served{
    "Supper Tray", "Served", {s_serve, Put("Fish", s_servedDish), Put("Biscuit", s_servedPlate)}};

TEST(SupperTray, MayBeLaidOnTheCarpet) {
  LevelPlayer player("Supper Tray");
  player.Put("Biscuit", s_plate);
  player.Put("Fish", s_dish);
  s_serve(player);
  player.Until("it is served", [&] { return player.Solution() == "Served"; }, 3);
  EXPECT_LT(Length(player.At("Fish") - s_servedDish), 0.3f) << "it has come along";
}

TEST(SupperTray, LosesTheFishFromAnythingButTheCatsOwnDish) {
  LevelPlayer player("Supper Tray");
  const Vec2 home = player.At("Fish");
  const auto isTaken = [&](const char* from) {
    player.Wait(2.5f);
    EXPECT_LT(Length(player.At("Fish") - home), 0.3f) << from;
    EXPECT_TRUE(player.Loose("Fish").TakesInput());
    EXPECT_EQ(player.Solution(), "");
  };
  player.Put("Fish", s_plate);
  player.Put("Biscuit", s_dish);
  player.Wait(2);
  EXPECT_LT(Length(player.At("Fish") - s_plate), 0.3f) << "over there it is safe";
  s_serve(player);
  isTaken("from our plate");
  EXPECT_LT(Length(player.At("Biscuit") - s_servedDish), 0.3f) << "nobody wants that";
  player.Try("Fish", {-4.4f, 1.7f});
  isTaken("from beside it");
  player.Put("Biscuit", s_servedPlate);
  player.Put("Fish", s_servedDish);
  player.Until("the cat has our plate", [&] { return player.Solution() == "Served"; }, 4);
}

TEST(SupperTray, IsServedAtTheFullHour) {
  LevelPlayer player("Supper Tray");
  const SceneObject& hand = *player.Thing("Watch").Child("Hand");
  const auto shows = [&](int minutes) {
    player.Wait(1.5f);
    EXPECT_NEAR(FullAngle(-hand.LocalRotation()), minutes * 6, 2);
  };
  shows(15);
  s_serve(player);
  shows(30);
  player.Put("Biscuit", s_servedDish);
  shows(30);
  player.Put("Biscuit", s_servedPlate);
  shows(45);
  player.Put("Fish", s_servedDish);
  player.Wait(1.5f);
  EXPECT_LT(std::abs(ShorterTurn(hand.LocalRotation(), 0)), 2);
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
