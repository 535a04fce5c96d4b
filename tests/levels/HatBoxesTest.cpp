#include "engine/render/DrawOrder.h"
#include "game/answers/GivesALittle.h"
#include "game/audio/SoundFX.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// Above the other towers, from where it falls.
Move Onto(const char* box, int tower) { return Put(box, {4.1f * tower - 4.1f, 3}); }

// The cat throws off what stands on it alone.
void SeeItThrown(LevelPlayer& player) { player.Wait(2.5f); }

const LevelSolution s_stairs{
    "Hat Boxes",
    "StackableGrid_0",
    {Onto("Right Waves", 1), Onto("Left Waves", 1), Onto("Middle Sun", 1), SeeItThrown, Onto("Middle Sun", 2)}};
const LevelSolution s_towers{"Hat Boxes",
                             "StackableGrid_1",
                             {Onto("Middle Sun", 1), SeeItThrown, Onto("Moon Box", 1), Onto("Right Waves", 0),
                              Onto("Left Waves", 0), Onto("Moon Box", 0), Onto("Right Sun", 1)}};
const LevelSolution s_twoRows{"Hat Boxes",
                              "StackableGrid_2",
                              {Onto("Middle Sun", 1), SeeItThrown, Onto("Moon Box", 1), Onto("Right Waves", 0),
                               Onto("Left Waves", 0), Onto("Moon Box", 2)}};

bool LooksOut(LevelPlayer& player) { return player.Thing("Moon Box").Child("Under The Lid")->IsActive(); }

TEST(HatBoxes, AreThrownOffByTheCatUnlessTwoStandOnIt) {
  LevelPlayer player("Hat Boxes");
  player.Until("the cat heaves at them", [&] { return LooksOut(player); }, 5);
  player.Wait(2);
  EXPECT_EQ(player.At("Left Sun"), Vec2(-4.1f, -0.7f)) << "they are too heavy";
  EXPECT_FALSE(LooksOut(player));
  Onto("Middle Sun", 1)(player);
  SeeItThrown(player);
  EXPECT_TRUE(LooksOut(player));
  Onto("Left Sun", 0)(player);
  EXPECT_FALSE(LooksOut(player));
  SeeItThrown(player);
  EXPECT_TRUE(LooksOut(player));
  EXPECT_EQ(player.At("Left Sun"), Vec2(0, -0.7f)) << "the lowest tower";
}

TEST(HatBoxes, AreLeftToTheHandOnceAThrowWouldUndoATower) {
  LevelPlayer player("Hat Boxes");
  for (const Move& move : {Onto("Right Waves", 1), Onto("Left Waves", 1), Onto("Middle Sun", 2)}) move(player);
  player.Until("the cat heaves at the last one", [&] { return LooksOut(player); }, 3);
  player.Wait(6);
  EXPECT_EQ(player.At("Left Sun"), Vec2(-4.1f, -0.7f));
  Onto("Left Sun", 2)(player);
  EXPECT_EQ(player.Solution(), "StackableGrid_0");
}

TEST(HatBoxes, MayAlsoBeSortedInLayers) {
  LevelPlayer player("Hat Boxes");
  for (const Move& move : {Onto("Middle Sun", 1), Onto("Right Waves", 1)}) move(player);  // before the cat has thrown
  SeeItThrown(player);
  Onto("Moon Box", 2)(player);
  EXPECT_EQ(player.Solution(), "");
  Onto("Left Sun", 0)(player);
  EXPECT_EQ(player.Solution(), "StackableGrid_1");
}

TEST(HatBoxes, LeanTogetherWhileTheirRibbonsAreApart) {
  LevelPlayer player("Hat Boxes");
  Onto("Middle Sun", 1)(player);
  player.Until("one is thrown", [&] { return LooksOut(player); });  // now they are stairs, but only that
  EXPECT_EQ(player.Solution(), "");
  const auto lean = [&] {
    return std::ranges::all_of(std::array{"Left Sun", "Middle Sun", "Right Sun"}, [&](const char* box) {
      return std::abs(ShorterTurn(player.Thing(box).Rotation(), 0)) > 1;
    });
  };
  player.Until("they do", lean, 3);
  EXPECT_GT(ShorterTurn(0, player.Thing("Right Sun").Rotation()), 0) << "towards the others, on its left";
  player.Wait(1);
  EXPECT_FALSE(lean());
}

TEST(HatBoxes, GetNoBowsThatTheCatWouldUndo) {
  LevelPlayer player("Hat Boxes");
  Onto("Middle Sun", 1)(player);
  SeeItThrown(player);
  Onto("Right Waves", 0)(player);  // each ribbon has its layer, as long as that stands there
  bool isTied = false;
  player.Until(
      "it is thrown",
      [&] {
        isTied |= player.Thing("Right Sun").Child("Bow")->IsActive();
        return LooksOut(player) && player.At("Right Waves") == Vec2(0, 1.5f);
      },
      4);
  EXPECT_FALSE(isTied);
}

TEST(HatBoxes, ChimeOnceForEachRibbonInOrderAndGetTheirBows) {
  LevelPlayer player("Hat Boxes");
  auto notes = [] {
    std::vector<std::string> names;
    for (const SceneObject* sound : SoundFX::Instance()->object().Children())
      if (sound->name.starts_with("placed_")) names.push_back(sound->name);
    return names;
  };
  auto hasBow = [&](const char* box) { return player.Thing(box).Child("Bow")->IsActive(); };
  Onto("Right Waves", 1)(player);
  EXPECT_EQ(notes(), std::vector<std::string>());
  EXPECT_FALSE(hasBow("Right Waves"));
  Onto("Left Waves", 1)(player);
  EXPECT_EQ(notes(), std::vector<std::string>{"placed_1"});
  EXPECT_TRUE(hasBow("Left Waves") && hasBow("Right Waves"));
  EXPECT_FALSE(hasBow("Right Sun"));
  player.Wait(2);
  Onto("Middle Sun", 1)(player);
  EXPECT_FALSE(hasBow("Left Waves"));
  EXPECT_EQ(notes(), std::vector<std::string>());
}

TEST(HatBoxes, SwayWhereAFourthFindsNoRoom) {
  LevelPlayer player("Hat Boxes");
  for (const Move& move : {Onto("Right Waves", 1), Onto("Left Waves", 1), Onto("Middle Sun", 1)}) move(player);
  SeeItThrown(player);
  player.hand.MoveMouse(Player::OnScreen(player.At("Left Sun")));
  player.hand.PressMouse();
  player.Frames(2);
  player.hand.MoveMouse(Player::OnScreen({0.5f, 3}));
  player.Frames(5);
  player.hand.ReleaseMouse();
  player.Frames(6);
  EXPECT_GT(std::abs(ShorterTurn(player.Thing("Middle Sun").Rotation(), 0)), 0.5f);
  player.Wait(1);
  EXPECT_NEAR(ShorterTurn(player.Thing("Middle Sun").Rotation(), 0), 0, 0.01f);
  EXPECT_EQ(player.At("Left Sun"), Vec2(4.1f, -0.7f));
}

TEST(HatBoxes, GiveALittleUnderAnotherOneButAreCarriedAsTheHandHoldsThem) {
  LevelPlayer player("Hat Boxes");
  const auto givenWhilePulled = [&](const char* box) {
    player.hand.MoveMouse(Player::OnScreen(player.At(box)));
    player.hand.PressMouse();
    player.Frames(2);
    player.hand.MoveMouse(Player::OnScreen(player.At(box) - Vec2{2, 0}));
    player.Wait(0.8f);
    Surroundings seen;
    player.Thing(box).Get<GivesALittle>()->Surround(DrawOrder::Get(), seen);
    player.hand.ReleaseMouse();
    player.Wait(1);
    return seen.place.at.x;
  };
  EXPECT_LT(givenWhilePulled("Left Waves"), -0.2f);
  EXPECT_EQ(player.At("Left Waves"), Vec2(4.1f, -0.7f));
  EXPECT_EQ(givenWhilePulled("Right Waves"), 0);
}

TEST(HatBoxes, CanOnlyBeLiftedFromTheTop) {
  LevelPlayer player("Hat Boxes");
  player.Try("Left Waves", {0, 3});
  EXPECT_EQ(player.At("Left Waves"), Vec2(4.1f, -0.7f));
  player.Wait(1);
  player.hand.MoveMouse(Player::OnScreen(player.At("Moon Box")));
  player.hand.PressMouse();
  player.Frames(6);
  player.hand.ReleaseMouse();
  EXPECT_GT(std::abs(ShorterTurn(player.Thing("Moon Box").Rotation(), 0)), 0.5f) << "but they answer";
}

}  // namespace
