#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/DrawOrder.h"
#include "game/answers/GivesALittle.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelManager.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kCat{-5, -2.9f};

// It has no time as long as a ball is still rolling.
void DressTheCat(LevelPlayer& player) {
  player.Until("all wool is away", [&] { return player.Loose("Denim Wool").Placed(); });
  player.Put("Jumper", kCat);
}

const LevelSolution s_solution{
    // one ball lies in the basket from the start
    "Wool",
    "Draggables_0",
    {Put("Plum Wool", {2, 0.5f}), Put("Honey Wool", {4, 0.5f}), Put("Lagoon Wool", {3, 0.8f}), Put("Mouse", kCat),
     Put("Denim Wool", {3, 1.2f}), DressTheCat, Tap("Stuck")}};

struct Wool : testing::Test, LevelPlayer {
  Wool() : LevelPlayer("Wool") {}
};

TEST_F(Wool, TheCatTradesItsBallForTheMouse) {
  Vec2 held = At("Denim Wool");
  Try("Denim Wool", {3, 1});
  EXPECT_LT(Length(At("Denim Wool") - held), 0.05f) << "it holds on";
  Put("Mouse", {-2, 0});
  EXPECT_FALSE(Loose("Mouse").Placed());
  Put("Mouse", kCat);
  EXPECT_TRUE(Thing("Content Cat").IsActive());
  Wait(1);
  EXPECT_LT(At("Denim Wool").y, held.y - 1) << "now it lets go";
  EXPECT_LT(Length(At("Mouse") - held), 0.5f) << "to hold the mouse";
  Put("Denim Wool", {3, 1});
  Wait(1);
  EXPECT_TRUE(Loose("Denim Wool").Placed());
}

// The level is made in the midst of a frame then, and that may be a long one.
TEST_F(Wool, PlayedAgainTheCatHoldsItsBallAnew) {
  const Vec2 held = At("Denim Wool");
  LevelManager& levels = *Manager().levelManager;
  TheTweens.Call(0, {&levels, [&levels] { levels.ResetLevel(false); }});
  app.Frame(0.1f);
  Wait(1);
  EXPECT_LT(Length(At("Denim Wool") - held), 0.05f);
}

TEST_F(Wool, PulledAtTheCatsBallGivesALittleAndSpringsBack) {
  const auto given = [&] {
    Surroundings seen;
    Thing("Denim Wool").Get<GivesALittle>()->Surround(DrawOrder::Get(), seen);
    return seen.place.at;
  };
  for (Vec2 pull : {Vec2{3, 0}, {0, 3}}) {
    Point(At("Denim Wool"));
    Press();
    Point(At("Denim Wool") + pull);
    Wait(1);
    EXPECT_GT(Vec2::Dot(given(), Unit(pull)), 0.1f) << "towards the hand";
    EXPECT_LT(Length(given()), 0.3f);
    Release();
    Wait(1);
    EXPECT_LT(Length(given()), 0.01f);
  }
}

TEST_F(Wool, TheCatLooksAtTheMouseOnceOnlyItsOwnBallIsMissing) {
  SceneObject& glance = *Thing("Cat").Child("Glance");
  Put("Plum Wool", {2, 0.5f});
  Put("Honey Wool", {4, 0.5f});
  Wait(4);
  EXPECT_FALSE(glance.IsActive());
  Put("Lagoon Wool", {3, 0.8f});
  for (int time = 0; time < 2; ++time) {
    Until("it looks", [&] { return glance.IsActive(); }, 8);
    Until("it looks back", [&] { return !glance.IsActive(); }, 3);
  }
  Until("it thinks of it", [&] { return Thing("Misses the Mouse").Child("Bubble")->LocalScale().x > 0.9f; }, 8);
  Put("Mouse", kCat);
  Wait(8);
  EXPECT_FALSE(glance.IsActive()) << "it has what it wanted";
}

TEST_F(Wool, TheCatIsDressedLastAndHasNoTimeForItBefore) {
  const Vec2 hung = At("Jumper");
  const auto isRefused = [&] {
    Try("Jumper", kCat);
    Wait(2);
    return Length(At("Jumper") - hung) < 0.05f && !Loose("Jumper").Placed();
  };
  EXPECT_TRUE(isRefused()) << "it holds its ball";
  Put("Mouse", kCat);
  Wait(1);
  Try("Jumper", kCat);
  Until("it looks at the wool", [&] { return Thing("Has an Eye on Wool").Child("Eyes")->IsActive(); }, 1);
  Wait(2);
  EXPECT_LT(Length(At("Jumper") - hung), 0.05f);
  Try("Jumper", {-1, 2});
  Wait(2);
  EXPECT_LT(Length(At("Jumper") - hung), 0.05f) << "nothing holds it there";
  for (const char* ball : {"Plum Wool", "Honey Wool", "Lagoon Wool", "Denim Wool"}) Put(ball, {3, 1});
  Wait(2);
  EXPECT_EQ(Solution(), "");
  Put("Jumper", kCat);
  Wait(2);
  EXPECT_EQ(Solution(), "") << "its head is stuck";
  Click(At("Stuck"));
  EXPECT_EQ(Solution(), "Draggables_0");
  Until("it fits", [&] { return Thing("Worn").IsActive(); });
}

TEST_F(Wool, NoBallStaysOverTheCatsFace) {
  for (const char* ball : {"Honey Wool", "Tomato Wool", "Lagoon Wool"}) {
    const Vec2 lay = At(ball);
    for (Vec2 at : {Vec2{-7.3f, -3}, {-6.4f, -2.2f}, {-7.6f, 1}}) {
      Try(ball, at);
      Wait(1.5f);
      EXPECT_LT(Length(At(ball) - lay), 0.6f) << ball << " from " << at.x;
    }
  }
}

TEST_F(Wool, TheCatKicksAnotherBallAwayAndLooksAtTheMouse) {
  const Vec2 lay = At("Plum Wool");
  Try("Plum Wool", {-5, -3});
  Until("it looks", [&] { return Thing("Cat").Child("Glance")->IsActive(); }, 1);
  Wait(1.5f);
  EXPECT_LT(Length(At("Plum Wool") - lay), 0.6f);
}

TEST_F(Wool, TheCatThinksOfTheMouseThatIsPutToTheWool) {
  for (int times = 0; times < 2; ++times, Wait(2)) Try("Mouse", {3, 1});
  Until("it thinks", [&] { return Thing("Misses the Mouse").Child("Bubble")->LocalScale().x > 0.9f; });
}

TEST_F(Wool, TheCatTakesTheMouseWhereverItIsGiven) {
  for (Vec2 at : {Vec2{-7.8f, -3.7f}, {-7, -2.5f}, {-3.4f, -3.5f}}) {
    Put("Mouse", {0, 1});
    ASSERT_FALSE(Loose("Mouse").Placed());
    Put("Mouse", at);
    EXPECT_TRUE(Loose("Mouse").Placed()) << at.x;
  }
}

TEST_F(Wool, BallsTumbleInOverTheRimAndNotThroughTheSide) {
  for (float x : {0.2f, 5.8f}) {
    Put("Plum Wool", {x, 0.3f});
    Wait(2);
    EXPECT_TRUE(Loose("Plum Wool").Placed()) << x;
    EXPECT_LT(std::abs(At("Plum Wool").x - 3), 2);
  }
  Put("Plum Wool", {-1.5f, -2});
  Loose("Plum Wool").rigidbody->SetVelocity({6, 0});
  Wait(2);
  EXPECT_FALSE(Loose("Plum Wool").Placed());
  EXPECT_LT(At("Plum Wool").x, 0.3f);
}

TEST_F(Wool, NothingPassesTheBottomOfTheBasketOrTheFloor) {
  constexpr float bottom = -3.8f, floor = -4.2f, sinksIn = 0.1f;
  const char* balls[] = {"Honey Wool", "Plum Wool", "Tomato Wool", "Lagoon Wool"};
  const auto lowest = [&](const char* ball) { return Loose(ball).collider->WorldBounds().Min().y; };
  for (int i = 0; i < 40; ++i) {
    const char* ball = balls[i % 4];
    const Vec2 to{1.2f + 0.45f * static_cast<float>(i * 5 % 9),
                  i % 3 ? 0.6f : -3.4f + 0.3f * static_cast<float>(i % 7)};
    Try(ball, to);
    if (i % 5 == 0) Put("Mouse", {to.x, 0});
    if (i % 2) Loose(ball).rigidbody->SetVelocity({0, -30});
    Frames(i % 4 * 10);
    for (const char* each : balls) ASSERT_GT(lowest(each), floor - sinksIn) << each << " after " << i;
  }
  Wait(2);
  for (const char* ball : balls) {
    EXPECT_TRUE(Loose(ball).Placed()) << ball;
    EXPECT_GT(lowest(ball), bottom - sinksIn) << ball;
  }
}

}  // namespace
