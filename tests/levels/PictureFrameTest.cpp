#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DrawnAt.h"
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
  const SceneObject& dream = *player.Thing("Dream").Child("Bubble");
  const auto isDreaming = [&] { return dream.LocalScale().y > 0.9f; };
  for (const Move& move : {Put("Sky", {0, 0.75f}), Put("House", {0, 1.9f}), Put("Hills", {0, 0.75f})}) move(player);
  player.Until("the cat dreams of hills behind a house", isDreaming);
  player.Put("Hills", {-6, -2});
  player.Put("House", {6, 2});
  player.Wait(3);
  for (const Move& move : LayBeforeTheSun({"Hills", "House", "Fence"})) move(player);
  for (int i = 0; i < 180; ++i) {
    player.Frames(1);
    ASSERT_FALSE(isDreaming()) << "all lies where it belongs";
  }
  player.Put("Cat", {0, 0.75f});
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

TEST(PictureFrame, TheSunRisesAtAnyTimeButOnlyBehindThePicture) {
  LevelPlayer player("Picture Frame");
  const Vec2 bed = player.At("Sun");
  for (int times = 0; times < 2; ++times, player.Wait(2)) player.Try("Sun", {-5, 3});
  const SceneObject& dream = *player.Thing("Dream of the Sun").Child("Bubble");
  player.Until("the cat dreams of where it rises", [&] { return dream.LocalScale().y > 0.9f; });
  player.Wait(1);
  EXPECT_LT(Length(player.At("Sun") - bed), 0.1f);
  player.Wait(2);
  player.Put("Sun", {-1, 0});
  player.Wait(0.5f);
  EXPECT_EQ(dream.LocalScale().y, 0) << "it has risen";
  EXPECT_LT(Length(player.At("Sun") - kHole), 0.1f);
  for (const Move& move : Lay({"Sky", "Hills", "House", "Fence", "Cat"})) move(player);
  EXPECT_EQ(player.Solution(), "StackablesZ_0");
}

TEST(PictureFrame, TheSunIsTakenThroughTheHoleInTheSky) {
  LevelPlayer player("Picture Frame");
  player.Put("Sun", kHole);
  player.Put("Sky", {0, 0.75f});
  for (const auto& [at, taken] : {std::pair{kHole, "Sun"}, {kHole - Vec2{2, 0}, "Sky"}}) {
    player.Wait(1);
    player.Point(at);
    player.Press();
    EXPECT_TRUE(player.Loose(taken).isBeingHeld) << taken;
    player.Release();
  }
}

TEST(PictureFrame, TheFenceMayAlsoRunBehindTheHouse) {
  struct Case {
    std::vector<Move> moves;
    const char* solution;
  };
  for (const Case& c : {Case{LayBeforeTheSun({"Sky", "Hills", "Fence", "House", "Cat"}), "StackablesZ_0"},
                        Case{LayBeforeTheSun({"Sky", "Hills", "Fence", "Cat", "House"}), "StackablesZ_2"},
                        Case{LayBeforeTheSun({"Sky", "Hills", "Cat", "Fence", "House"}), "StackablesZ_2"}}) {
    LevelPlayer player("Picture Frame");
    for (const Move& move : c.moves) move(player);
    EXPECT_EQ(player.Solution(), c.solution);
  }
}

TEST(PictureFrame, SmokeRisesInFrontOfTheSky) {
  LevelPlayer player("Picture Frame");
  for (const Move& move : s_home.moves) move(player);
  player.Until("somebody is at home", [&] { return player.Thing("Heart 1").IsActive(); });
  EXPECT_GT(DrawnAt(player.Thing("Heart 1")), DrawnAt(player.Thing("Sky")));
}

}  // namespace
