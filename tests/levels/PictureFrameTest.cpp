#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kHole{1.5f, 1.87f};

std::vector<Move> Lay(std::initializer_list<const char*> sheets) {
  std::vector<Move> moves;
  for (const char* sheet : sheets) moves.push_back(Put(sheet, {0, 0.75f}));
  return moves;
}

std::vector<Move> LayBeforeTheSun(std::initializer_list<const char*> sheets) {
  std::vector<Move> moves = Lay(sheets);
  moves.push_back(Put("Sun", kHole));
  return moves;
}

const LevelSolution s_before{"Picture Frame", "StackablesZ_0",
                             LayBeforeTheSun({"Sky", "Hills", "House", "Fence", "Cat"})};
const LevelSolution s_behind{"Picture Frame", "StackablesZ_1",
                             LayBeforeTheSun({"Sky", "Hills", "House", "Cat", "Fence"})};
const LevelSolution s_home{"Picture Frame", "StackablesZ_2", LayBeforeTheSun({"Sky", "Hills", "Cat", "House", "Fence"}),
                           0, 3};  // its chimney smokes

TEST(PictureFrame, TakesASheetWhoseMiddleIsInTheFrame) {
  for (const Vec2 at : {Vec2{-2, -0.9f}, Vec2{2, 2.4f}}) {
    LevelPlayer player("Picture Frame");
    for (const char* sheet : {"Sky", "Hills", "House", "Cat", "Fence"}) {
      const Vec2 middle = player.Loose(sheet).renderer->WorldBounds().centre.xy();
      player.Put(sheet, at + player.At(sheet) - middle);
      EXPECT_TRUE(player.Loose(sheet).Placed()) << sheet << " at " << at.x << ", " << at.y;
    }
  }
}

TEST(PictureFrame, ShowsWhatCameTooEarlyOnceItsCoverIsLifted) {
  LevelPlayer player("Picture Frame");
  for (const Move& move : Lay({"Sky", "House", "Hills", "Fence", "Cat"})) move(player);
  player.Try("Sun", kHole);
  EXPECT_EQ(player.Solution(), "") << "the hills have swallowed the house";
  const std::array places{Vec2{7, 2}, Vec2{0, -4}, Vec2{-6, -2}, Vec2{6, 2}};
  int i = 0;
  for (const char* sheet : {"Cat", "Fence", "Hills", "House"}) player.Put(sheet, places[i++]);
  for (const Move& move : LayBeforeTheSun({"Hills", "House", "Fence", "Cat"})) move(player);
  EXPECT_EQ(player.Solution(), "StackablesZ_0");
}

TEST(PictureFrame, BuriesNoSheetThatCameTooEarly) {
  LevelPlayer player("Picture Frame");
  const Vec2 sky = player.At("Sky");
  for (const Move& move : Lay({"House", "Sky"})) move(player);
  player.Wait(1);
  EXPECT_LT(Length(player.At("House") - sky), 1) << "it has changed places with its cover";
  EXPECT_TRUE(player.Loose("Sky").Placed());
}

TEST(PictureFrame, ASheetThatCameTooEarlyLiesAskewBeforeTheFrame) {
  LevelPlayer player("Picture Frame");
  for (const Move& move : {Put("Sky", {0, 0.75f}), Put("House", {0, 1.9f}), Put("Hills", {0, 0.75f})}) move(player);
  player.Wait(1);
  for (const char* sheet : {"House", "Hills"}) {
    EXPECT_GT(std::abs(ShorterTurn(player.Thing(sheet).Rotation(), 0)), 4) << sheet;
    EXPECT_EQ(player.Loose(sheet).renderer->sortingLayer, SortingLayer::Foreground) << sheet;
  }
  player.Point(player.At("House") + Vec2{0, 2});  // by its roof
  player.Press();
  player.Point({6, 3});
  player.Release();
  player.Wait(1);
  EXPECT_NEAR(ShorterTurn(player.Thing("Hills").Rotation(), 0), 0, 0.01f) << "and slides in once it may";
  EXPECT_EQ(player.Loose("Hills").renderer->sortingLayer, SortingLayer::Default);
}

TEST(PictureFrame, TheSunGoesBackToBedUntilItHasAPicture) {
  LevelPlayer player("Picture Frame");
  const Vec2 bed = player.At("Sun");
  for (const Vec2 at : {kHole, Vec2{-5, 3}}) {
    player.Try("Sun", at);
    player.Wait(1.5f);
    EXPECT_LT(Length(player.At("Sun") - bed), 0.1f) << "from " << at.x << ", " << at.y;
  }
}

}  // namespace
