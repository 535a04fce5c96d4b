#include "engine/physics/Collider.h"
#include "game/audio/Music.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const Vec2 s_dish{-4.8f, -0.2f}, s_plate{-1.4f, 0.05f};

bool HasCat(LevelPlayer& player, const char* thing) { return Length(player.At(thing) - player.At("Hoard")) < 0.3f; }

// Once the cat has something to chew.
void EatOutOfItsDish(LevelPlayer& player) {
  player.Until("the cat chews", [&] { return HasCat(player, "Biscuit"); }, 4);
  player.Put("Fork", s_dish);
}

const LevelSolution s_served{"Supper Tray", "Served", {Put("Fish", s_dish), Put("Biscuit", s_plate), EatOutOfItsDish}};

TEST(SupperTray, TheCatWantsOnlyWhatSeemsToBeOurs) {
  LevelPlayer player("Supper Tray");
  const auto takes = [&](const char* thing, const char* when) {
    player.Until(when, [&] { return HasCat(player, thing); }, 4);
    EXPECT_EQ(player.Solution(), "");
  };
  player.Put("Biscuit", s_dish);
  player.Put("Fish", s_plate);
  takes("Fish", "from our plate");
  EXPECT_LT(Length(player.At("Biscuit") - s_dish), 0.3f) << "nobody wants that";
  player.Try("Fish", {-3, 2});
  takes("Fish", "from beside it");
  player.Try("Biscuit", player.At("Mouth"));
  player.Until("it has something better", [&] { return Length(player.At("Biscuit") - s_plate) < 0.3f; }, 2);
  player.Try("Fish", {6.8f, 1.9f});
  player.Wait(2);
  EXPECT_GT(player.At("Fish").x, 6) << "that is far from any plate";
}

TEST(SupperTray, WhatIsBroughtToItsMouthIsTakenThere) {
  LevelPlayer player("Supper Tray");
  player.Put("Fish", s_dish);
  player.Try("Biscuit", player.At("Mouth"));
  player.Until("it has it", [&] { return HasCat(player, "Biscuit"); }, 1);
  player.Put("Fork", s_dish);
  player.Until("we have its dish", [&] { return player.Solution() == "Served"; }, 2);
}

TEST(SupperTray, ItsPawHoldsTheTray) {
  LevelPlayer player("Supper Tray");
  player.Point(s_plate);
  player.Press();
  player.Point(s_dish);
  player.Until("it lies on them", [&] { return player.Thing("Reaching Arm").IsActive(); }, 1);
  player.Release();
  player.Until("they are left alone", [&] { return !player.Thing("Reaching Arm").IsActive(); }, 1);
}

TEST(SupperTray, WhileTheCatIsBusyTheForkCantWait) {
  LevelPlayer player("Supper Tray");
  player.Put("Fish", s_plate);
  player.Until("the cat has it", [&] { return HasCat(player, "Fish"); }, 4);
  player.Put("Biscuit", s_plate);
  player.Wait(2);
  EXPECT_TRUE(HasCat(player, "Fish")) << "which is better than a biscuit";
  player.Put("Fish", s_dish);
  player.Until("now that will do", [&] { return HasCat(player, "Biscuit"); }, 4);
  const float lies = player.Thing("Fork").Rotation();
  player.Until("the fork drums", [&] { return std::abs(player.Thing("Fork").Rotation() - lies) > 5; }, 3);
  EXPECT_EQ(player.Solution(), "") << "the hand hasn't begun to eat";
  player.Put("Fork", s_plate);
  player.Until("we have its dish", [&] { return player.Solution() == "Served"; }, 2);
}

TEST(SupperTray, AForkOnTheTrayTriesWhatLiesThereUntilTheCatIsBusy) {
  LevelPlayer player("Supper Tray");
  const Vec2 fork{-3, 1.8f};
  player.Put("Fork", fork);
  player.Put("Fish", s_plate);
  player.Until("the cat has it", [&] { return HasCat(player, "Fish"); }, 4);
  player.Put("Biscuit", s_dish);
  const auto tries = [&](const char* thing) {
    player.Until(thing, [&] { return Length(player.At("Fork") - player.At(thing)) < 1.3f; }, 4);
    player.Until("it is back", [&] { return Length(player.At("Fork") - fork) < 0.3f; }, 2);
    EXPECT_EQ(player.Solution(), "");
  };
  tries("Biscuit");
  player.Put("Biscuit", {6.9f, -0.3f});
  player.Put("Fish", s_dish);
  tries("Fish");
  player.Put("Biscuit", s_plate);
  player.Until("it needs no other move", [&] { return player.Solution() == "Served"; }, 4);
}

TEST(SupperTray, AForkOnTheCatIsPushedOntoOurPlateAndEatsFromThere) {
  for (const Vec2 cheek : {Vec2{0.93f, -0.15f}, Vec2{0.93f, 1.08f}, Vec2{3, 0}}) {
    LevelPlayer player("Supper Tray");
    player.Put("Fish", s_dish);
    player.Put("Biscuit", s_plate);
    player.Until("the cat chews", [&] { return HasCat(player, "Biscuit"); }, 4);
    player.Try("Fork", cheek);
    player.Until("it eats", [&] { return player.Solution() == "Served"; }, 2);
  }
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
