#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"
#include "game/levels/magnifier/ColourWanted.h"
#include "game/mechanics/sliding/ScrollField.h"
#include "game/mechanics/sliding/ScrollFieldGroupsController.h"
#include "game/mechanics/turning/RotateObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

ScrollField& Colour(LevelPlayer& player, const char* name) { return *player.Thing(name).Get<ScrollField>(); }

// Over its lines. What the hand has missed by is made up for.
Move Slide(const char* name) {
  return [=](LevelPlayer& player) {
    const ScrollField& colour = Colour(player, name);
    Vec2 missed;
    for (int tries = 0; !colour.Placed() && tries < 5; ++tries) {
      const Vec2 way = colour.WayHome();
      if (tries) missed += way;
      player.Try(name, player.At(name) + way + missed);
    }
    player.Wait(0.5f);
  };
}

Move Enlarge(float scale) {
  return [=](LevelPlayer& player) {
    const auto& puzzle = *player.Level()->LevelTransform()->Get<ScrollFieldGroupsController>();
    constexpr float kWheel = 300;  // degrees from one end to the other
    for (int tries = 0; std::abs(puzzle.zoomScale - scale) > 0.1f && tries < 5; ++tries)
      player.Circle("Wheel", (scale - puzzle.zoomScale) / (puzzle.zoomScaleRange.x - puzzle.zoomScaleRange.y) * kWheel);
  };
}

const LevelSolution s_inPrint{"Magnifier",
                              "ScrollFieldGroupsController_0",
                              {Slide("Petals"), Slide("Yellow"), Slide("Green"), Enlarge(1.82f), Slide("Speck")},
                              3};  // two have their lines, and two go on

struct Magnifier : testing::Test {
  LevelPlayer player{"Magnifier"};
  ScrollField &petals = Colour(player, "Petals"), &yellow = Colour(player, "Yellow"), &speck = Colour(player, "Speck");
  const RotateObject& wheel = *player.Thing("Wheel").Get<RotateObject>();

  void Throw(Vec2 way) {  // within a few frames, as where colours slide on
    for (const char* name : {"Petals", "Yellow", "Green", "Speck"}) Colour(player, name).scrollDecelerateTime = 0.15f;
    player.Point(player.At("Glass"));
    player.Press();
    for (int i = 1; i <= 4; ++i) {
      player.hand.MoveMouse(Player::OnScreen(player.At("Glass") + way * (i / 4.0f)));
      player.Frames(1);
    }
    player.hand.ReleaseMouse();
    player.Frames(2);
  }
};

TEST_F(Magnifier, WhatFitsStaysAndTheRestGoesOn) {
  Slide("Petals")(player);
  EXPECT_TRUE(petals.Placed());
  const Vec2 place = petals.fieldPosition, before = yellow.fieldPosition;
  player.Drag("Speck", player.At("Speck") + Vec2{1, -2});
  player.Wait(2);
  EXPECT_EQ(petals.fieldPosition, place);
  EXPECT_GT(Length(yellow.fieldPosition - before), 2);
  EXPECT_EQ(yellow.fieldPosition, speck.fieldPosition);
}

TEST_F(Magnifier, WhatIsTooSmallForItsLinesStaysThereAndSwells) {
  const auto& answers = *player.Thing("Wheel").Get<Answers>();
  player.Wait(2);
  EXPECT_FALSE(answers.IsMoving());
  player.Drag(player.At("Glass"), player.At("Glass") + speck.WayHome());
  player.Until("the dial offers to help", [&] { return answers.IsMoving(); }, 1);
  Slide("Petals")(player);
  EXPECT_TRUE(petals.Placed());
  EXPECT_EQ(speck.WayHome(), Vec2()) << "the others go on without it";
  EXPECT_FALSE(speck.Placed());
  Enlarge(1.82f)(player);
  player.Until("it has its size", [&] { return speck.Placed(); }, 1);
}

TEST_F(Magnifier, WhatIsNotPlainlyTooSmallFits) {
  Enlarge(1.45f)(player);
  Slide("Speck")(player);
  EXPECT_TRUE(speck.Placed());
}

TEST_F(Magnifier, ColoursStayWhereTheHandLeavesThem) {
  player.Drag(player.At("Glass"), player.At("Glass") + Vec2{-1, 1});
  player.Wait(1);
  EXPECT_LT(Length(petals.fieldPosition - Vec2{-1, 1}), 0.01f);
}

TEST_F(Magnifier, AColourSlipsIntoItsLinesAsItPassesThemAndTheOthersDont) {
  const auto seenAt = [](const ScrollField& colour) { return colour.FieldObjects[0]->Position().xy(); };
  const Vec2 home = player.At("Glass"), apart = seenAt(petals) - seenAt(yellow);
  player.Point(player.At("Petals"));
  player.Press();
  player.Point(player.At("Petals") + petals.solution.xy() - Vec2{0.4f, 0});
  EXPECT_LT(Length(seenAt(petals) - home), 0.01f);
  EXPECT_NEAR(Length(seenAt(petals) - seenAt(yellow) - apart), 0.4f, 0.05f);
  player.Point(player.At("Petals") + petals.solution.xy() - Vec2{1.5f, 0});
  EXPECT_NEAR(Length(seenAt(petals) - home), 1.5f, 0.05f) << "it goes on with them";
  player.hand.ReleaseMouse();
}

TEST_F(Magnifier, WhatWouldntStayIsSeenBesideItsLines) {
  const Vec2 home = player.At("Glass");
  for (const float missed : {0.5f, 0.56f, 0.7f}) {
    yellow.SetFieldPosition(yellow.solution.xy() + Vec2{missed, 0});
    const float apart = Length(yellow.FieldObjects[0]->Position().xy() - home);
    if (missed < yellow.maxSuccessDist) EXPECT_LT(apart, 0.01f);
    else EXPECT_GT(apart, 0.2f) << missed;
  }
}

TEST_F(Magnifier, TheCatThinksOfWhatIsNearestAndNotYetThere) {
  const auto& wish = *player.Thing("Thought").Child("Bubble")->Child("Wish")->Get<SpriteRenderer>();
  auto& wanted = *wish.object().Get<ColourWanted>();
  wanted.Show();
  EXPECT_EQ(wish.sprite->name, "wish_leaf");
  Slide("Green")(player);
  wanted.Show();
  EXPECT_NE(wish.sprite->name, "wish_leaf");
}

TEST_F(Magnifier, AThrownColourIsJudgedWhereItComesToRest) {
  for (const char* other : {"Yellow", "Green", "Speck"})
    Colour(player, other).SetInteractive(false);  // only it is held
  Throw({0.5f, 0});
  EXPECT_GT(petals.Velocity.x, 0);
  const float atRelease = petals.fieldPosition.x;
  player.Wait(2);
  const float glide = petals.fieldPosition.x - atRelease;
  EXPECT_GT(glide, 0.3f);
  EXPECT_EQ(petals.Velocity, Vec2());
  petals.SetFieldPosition(petals.solution.xy() - Vec2{0.5f + glide, 0});
  Throw({0.5f, 0});
  EXPECT_FALSE(petals.Placed()) << "it flies on";
  player.Wait(2);
  EXPECT_TRUE(petals.Placed());
}

TEST_F(Magnifier, NoThrowTakesAllColoursOutOfTheGlass) {
  for (int i = 0; i < 4; ++i) {
    Throw({-2.5f, -2.5f});
    player.Wait(1);
  }
  constexpr float halfAGlass = 3.1f, halfABee = 0.4f;
  constexpr Vec2 beeOnItsSheet{2.4f, 1.5f};
  const Vec2 at = yellow.FieldObjects[0]->Position().xy() + beeOnItsSheet - player.At("Glass");
  EXPECT_LT(std::max(std::abs(at.x), std::abs(at.y)), halfAGlass + halfABee);
  EXPECT_LT(petals.fieldPosition.x, -2) << "though they have gone far";
}

TEST_F(Magnifier, NothingSlidesOnDuringAPause) {
  Throw({0.5f, 0});
  player.hand.PressKey("Escape");
  player.Frames(3);
  player.hand.ReleaseKey("Escape");
  player.Frames(3);
  const Vec2 place = petals.fieldPosition;
  const float size = speck.object().LocalScale().x;
  player.hand.TurnWheel(2);
  player.Wait(1);
  EXPECT_EQ(petals.fieldPosition, place);
  EXPECT_EQ(speck.object().LocalScale().x, size) << "nor does the wheel turn";
}

TEST_F(Magnifier, AStickPushesTheColoursAlong) {
  const Vec2 before = petals.fieldPosition;
  player.hand.PlugIn();
  player.Frames(2);
  player.hand.Push("rightx", 1);
  player.Wait(0.2f);
  player.hand.Push("rightx", 0);
  player.Frames(2);
  const Vec2 way = petals.fieldPosition - before;
  EXPECT_GT(way.x, 0.05f);
  EXPECT_LT(way.x, 1);
  EXPECT_EQ(way.y, 0);
}

TEST_F(Magnifier, WheelKeysAndFingersTurnTheSameDial) {
  const auto size = [&] { return speck.object().LocalScale().x; };
  float before = size();
  player.hand.TurnWheel(3);
  player.Frames(3);
  EXPECT_NEAR(size(), before + 3 * 1.25f / 20, 0.01f);
  before = size();
  player.hand.PressKey("=");
  player.Wait(0.3f);
  player.hand.ReleaseKey("=");
  player.Frames(2);
  EXPECT_GT(size(), before);
  before = size();
  player.hand.Touch({800, 500}, 0), player.hand.Touch({1000, 500}, 1);
  player.Frames(3);
  player.hand.Slide({850, 500}, 0), player.hand.Slide({950, 500}, 1);
  player.Frames(3);
  player.hand.Lift({850, 500}, 0), player.hand.Lift({950, 500}, 1);
  player.Frames(3);
  EXPECT_LT(size(), before);
  EXPECT_NEAR(wheel.PositionInRange(), (2 - size()) / 1.25f, 1e-3f);
}

TEST_F(Magnifier, KeysZoomAsFastAtAnyFrameRateAndTheHandStays) {
  RotateObject& dial = *player.Level()->LevelTransform()->Get<ScrollFieldGroupsController>()->zoomControl;
  player.Point({5, 3});
  std::vector<float> ways;
  for (float rate : {30.0f, 144.0f}) {
    dial.SetPositionInRange(0.5f);
    player.hand.PressKey("Q");
    for (int i = 0; i < static_cast<int>(rate / 2); ++i) player.app.Frame(1 / rate);
    player.hand.ReleaseKey("Q");
    player.Frames(2);
    ways.push_back(0.5f - dial.PositionInRange());
  }
  EXPECT_GT(ways[0], 0.1f);
  EXPECT_NEAR(ways[0], ways[1], 0.02f);
  EXPECT_LT(Length(GameCursor::Input()->cursorWorldPos - Vec2(5, 3)), 0.01f);
}

}  // namespace
