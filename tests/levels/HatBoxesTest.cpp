#include "game/audio/SoundFX.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// Above the other towers, from where it falls.
Move Onto(const char* box, int tower) { return Put(box, {4.1f * tower - 4.1f, 3}); }

const LevelSolution s_stairs{
    "Hat Boxes",
    "StackableGrid_0",
    {Onto("Moon Box", 0), Onto("Right Sun", 1), Onto("Right Waves", 1), Onto("Moon Box", 2), Onto("Right Waves", 2),
     Onto("Left Sun", 1), Onto("Left Waves", 2), Onto("Left Sun", 0), Onto("Right Sun", 0), Onto("Middle Sun", 0),
     Onto("Left Waves", 1), Onto("Right Waves", 1)}};
const LevelSolution s_towers{"Hat Boxes",
                             "StackableGrid_1",
                             {Onto("Moon Box", 0), Onto("Right Sun", 1), Onto("Right Waves", 1), Onto("Moon Box", 2),
                              Onto("Left Sun", 2), Onto("Right Waves", 0), Onto("Left Sun", 1)}};

const LevelSolution s_twoRows{
    "Hat Boxes",
    "StackableGrid_2",
    {Onto("Right Sun", 1), Onto("Right Waves", 0), Onto("Right Sun", 2), Onto("Moon Box", 2), Onto("Right Waves", 1),
     Onto("Left Sun", 2), Onto("Right Waves", 0), Onto("Left Sun", 1)}};

TEST(HatBoxes, AreHeardWhenTheCatIsShutIn) {
  LevelPlayer player("Hat Boxes");
  auto lashes = [&] {
    float widest = 0;
    const float rest = player.Thing("Tail").Rotation();
    for (int i = 0; i < 180; ++i, player.Frames())
      widest = std::max(widest, std::abs(ShorterTurn(rest, player.Thing("Tail").Rotation())));
    return widest > 30;
  };
  Onto("Right Sun", 1)(player);
  EXPECT_TRUE(lashes());
  Onto("Right Sun", 2)(player);
  EXPECT_FALSE(lashes());
}

TEST(HatBoxes, MayAlsoBeSortedInLayers) {
  LevelPlayer player("Hat Boxes");
  for (const Move& move : {Onto("Left Sun", 1), Onto("Left Waves", 2), Onto("Left Sun", 0), Onto("Left Waves", 0),
                           Onto("Right Sun", 0), Onto("Right Waves", 1), Onto("Right Sun", 2), Onto("Right Waves", 2)})
    move(player);
  EXPECT_EQ(player.Solution(), "");
  Onto("Moon Box", 0)(player);
  EXPECT_EQ(player.Solution(), "StackableGrid_1");
}

TEST(HatBoxes, ChimeOnceForEachRibbonInOrder) {
  LevelPlayer player("Hat Boxes");
  auto notes = [] {
    std::vector<std::string> names;
    for (const SceneObject* sound : SoundFX::Instance()->object().Children())
      if (sound->name.starts_with("placed_")) names.push_back(sound->name);
    return names;
  };
  for (const Move& move : {Onto("Moon Box", 0), Onto("Right Sun", 1), Onto("Right Waves", 1)}) move(player);
  EXPECT_EQ(notes(), std::vector<std::string>());
  Onto("Moon Box", 2)(player);
  EXPECT_EQ(notes(), std::vector<std::string>{"placed_1"});
  player.Wait(2);
  for (const Move& move : {Onto("Left Sun", 2), Onto("Right Waves", 0)}) move(player);
  EXPECT_EQ(notes(), std::vector<std::string>{"placed_1"}) << "the moon is no longer alone";
}

TEST(HatBoxes, SwayWhereAFourthFindsNoRoom) {
  LevelPlayer player("Hat Boxes");
  Onto("Moon Box", 0)(player);
  player.Wait(1);
  player.hand.MoveMouse(Player::OnScreen(player.At("Right Sun")));
  player.hand.PressMouse();
  player.Frames(2);
  player.hand.MoveMouse(Player::OnScreen({-4.1f, 3}));
  player.Frames(5);
  player.hand.ReleaseMouse();
  player.Frames(6);
  EXPECT_GT(std::abs(ShorterTurn(player.Thing("Moon Box").Rotation(), 0)), 0.5f);
  player.Wait(1);
  EXPECT_NEAR(ShorterTurn(player.Thing("Moon Box").Rotation(), 0), 0, 0.01f);
  EXPECT_EQ(player.At("Right Sun"), Vec2(0, -0.7f));
}

TEST(HatBoxes, CanOnlyBeLiftedFromTheTop) {
  LevelPlayer player("Hat Boxes");
  player.Try("Left Waves", {4.1f, 3});
  EXPECT_EQ(player.At("Left Waves"), Vec2(-4.1f, -2.9f));
}

}  // namespace
