#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/GameManager.h"
#include "game/flow/GameStates.h"
#include "game/levels/iced_tea/BuoyancyZone.h"
#include "game/levels/iced_tea/WaterLevelManager.h"
#include "game/menus/MainMenu.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DrawnAt.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Drop(std::string ice, Vec2 to) {  // once the others have come to rest
  return [=](LevelPlayer& player) {
    player.Wait(3);
    player.Put(ice, to);
  };
}

const LevelSolution s_oneLine{
    "Iced Tea",
    "One Line",
    {Drop("Ice 5", {0.5f, 2}), Drop("Ice 1", {-1, 3}), Drop("Ice 2", {0.5f, 3}), Drop("Ice 4", {-5.5f, 3})},
    false,
    1.5f};

TEST(IcedTea, RisesByEachPieceAndSinksAsItIsTaken) {
  LevelPlayer player("Iced Tea");
  const auto& left = *player.Thing("Left Tea").Get<WaterLevelManager>();
  EXPECT_EQ(left.CurrentIndex, 56);
  EXPECT_NEAR(left.waterLevel, 56 * 6.51f / 60, 0.01f);
  player.Point(player.At("Ice 1"));
  player.Press();
  player.Frames(10);
  EXPECT_EQ(left.CurrentIndex, 56) << "until the water has come to rest";
  player.Wait(1);
  EXPECT_EQ(left.CurrentIndex, 44);
  player.Point({4, 1});
  player.Release();
  player.Put("Ice 5", {-5.5f, 3});
  player.Put("Ice 4", {-5.5f, 3});
  player.Wait(3);
  EXPECT_EQ(left.CurrentIndex, 56);
}

TEST(IcedTea, GoesOnRisingOnceItsGlassIsBack) {
  LevelPlayer player("Iced Tea");
  auto& left = *player.Thing("Left Tea").Get<WaterLevelManager>();
  player.Point(player.At("Ice 1"));
  player.Press();
  player.Frames(10);
  left.object().SetActive(false);
  player.Frames(5);
  left.object().SetActive(true);
  player.Wait(2);
  EXPECT_EQ(left.CurrentIndex, 44);
}

TEST(IcedTea, StartedOverItIsFullFromTheFirstPictureOn) {
  LevelPlayer player("Iced Tea");
  player.Manager().SetGameState<Menu_GameState>();
  player.Wait(2);
  auto& menu = World::Get().FindObject("Pause Menu")->Need<MainMenu>();
  TheTweens.Call(0, {&menu, [&menu] { menu.ResetLevel(); }}, {.realTime = true});
  const SceneObject* before = &player.Thing("Left Tea");
  for (int i = 0; i < 10; ++i) {
    player.Frames(1);
    ASSERT_GT(player.Thing("Left Tea").Child("Water")->Get<SpriteRenderer>()->size.y, 5) << i;
  }
  EXPECT_NE(&player.Thing("Left Tea"), before);
}

TEST(IcedTea, IceLiesBehindItsGlassAndHidesNoEye) {
  LevelPlayer player("Iced Tea");
  for (const char* ice : {"Ice 1", "Ice 2", "Ice 3"})
    for (const char* nearer : {"Eyes in the Ice", "Left Glass"})
      EXPECT_GT(DrawnAt(player.Thing(nearer)), DrawnAt(player.Thing(ice))) << nearer << ", " << ice;
}

TEST(IcedTea, TheShipPassesBehindTheStraw) {
  LevelPlayer player("Iced Tea");
  EXPECT_GT(DrawnAt(player.Thing("Straw")), DrawnAt(player.Thing("Steamer")));
}

TEST(IcedTea, IceFloatsWhereverItWasLetGo) {
  LevelPlayer player("Iced Tea");
  player.Put("Ice 1", {0.9f, 3});
  player.Wait(3);
  player.Put("Ice 4", {-1.2f, -2.5f});
  player.Wait(6);
  const auto& right = *player.Thing("Right Tea").Get<WaterLevelManager>();
  const float surface = player.At("Right Tea").y + right.waterLevel;
  EXPECT_EQ(right.CurrentIndex, 32);
  for (auto [ice, half] : {std::pair{"Ice 1", 1.0f}, {"Ice 4", 0.85f}})
    EXPECT_NEAR(player.At(ice).y + half, surface + 0.13f * 2 * half, 0.12f) << ice << ": an eighth of it is above";
}

TEST(IcedTea, WhatIsLetGoAcrossAWallComesToTheFrontAndCanBeTaken) {
  LevelPlayer player("Iced Tea");
  player.Put("Ice 2", {-2.8f, 0});
  player.Wait(2);
  EXPECT_LT(player.At("Ice 2").y, -3) << "it lies before the glasses";
  EXPECT_EQ(player.Thing("Ice 2").Get<SpriteRenderer>()->sortingOrder, 999);
  EXPECT_EQ(player.Thing("Left Tea").Get<BuoyancyZone>()->CurrentWaterLevel(), 44);
  player.Put("Ice 2", {-0.1f, 3});
  player.Wait(2);
  EXPECT_EQ(player.Thing("Right Tea").Get<BuoyancyZone>()->CurrentWaterLevel(), 24);
  EXPECT_GT(player.At("Ice 2").y, -2.8f) << "the bottom holds it again";
}

TEST(IcedTea, TheShipGoesAsFarAsTheTeaLetsIt) {
  LevelPlayer player("Iced Tea");
  const auto x = [&] { return player.At("Ship").x; };
  const auto turnsBack = [&] { player.Until("it turns back", [&] { return x() > 3.5f; }); };
  for (int i = 0; i < 80; ++i) {
    player.Wait(0.1f);
    ASSERT_GT(x(), 2) << "nobody has tried anything yet";
  }
  player.Put("Ice 1", {-1, 3});
  player.Until("it nearly tips into the first glass", [&] { return x() < 1.6f && player.At("Ship").y < 1; });
  turnsBack();
  player.Put("Ice 2", {0.5f, 3});
  player.Wait(3);
  player.Put("Ice 5", {0.5f, 3});
  player.Until("it gets as far as the second one", [&] { return x() < -3; });
  turnsBack();
  EXPECT_EQ(player.Solution(), "");
}

TEST(IcedTea, IceThatStaysInOtherIceComesApart) {
  LevelPlayer player("Iced Tea");
  for (const char* ice : {"Ice 4", "Ice 5"}) {  // both lie frozen
    player.Thing(ice).Get<Rigidbody>()->SetBodyType(BodyType::Static);
    player.Thing(ice).SetPosition({ice[4] == '4' ? 5.0f : 5.3f, 0});
  }
  auto apart = [&] { return std::abs(player.At("Ice 4").x - player.At("Ice 5").x); };
  player.Wait(0.4f);
  EXPECT_NEAR(apart(), 0.3f, 0.01f);
  player.Wait(2);
  EXPECT_GT(player.Thing("Ice 4").Get<SpriteRenderer>()->sortingOrder, 900);
}

}  // namespace
