#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "game/input/GameCursor.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

CatInterludeLevelObject& Cat(LevelPlayer& player) { return *player.Thing("Cat").Get<CatInterludeLevelObject>(); }
std::string Looks(LevelPlayer& player) { return player.Thing("Cat").Get<SpriteRenderer>()->sprite->name; }

void ReachForIt(LevelPlayer& player) {
  player.Until("it looks at us", [&] { return Cat(player).TakesInput() && Looks(player) == "cat_cushion_awake"; }, 6);
  player.Tap("Cat");
  player.Wait(0.6f);
}

void AwaitHand(LevelPlayer& player) {
  player.Until("there is a hand", [&] { return Cat(player).TakesInput(); }, 6);
}

// It sits where the last cushion should lie.
void ChaseItOff(LevelPlayer& player) {
  player.Wait(0.5f);
  player.Tap("Cat");
  player.Wait(0.6f);
}

const LevelSolution s_tidy{"Armchair",
                           "CatInterludeController_0",
                           {AwaitHand, Put("Left Cushion", {-2.2f, -0.5f}), Put("Middle Cushion", {0, -0.5f}),
                            ChaseItOff, Put("Right Cushion", {2.2f, -0.5f})},
                           0,
                           2.5f};

TEST(Armchair, TheCatHidesFromWhoeverReachesForIt) {
  LevelPlayer player("Armchair");
  EXPECT_GT(GameCursor::Input()->timesHidden, 0) << "there is no hand at first";
  const Vec2 first = player.At("Cat"), alone = player.At("Left Cushion");
  ReachForIt(player);
  EXPECT_EQ(Looks(player), "cat_cushion");
  EXPECT_FALSE(Cat(player).catPet);
  EXPECT_NEAR(Length(player.At("Cat") - alone), 0, 0.1f) << "it changes places with a cushion that lies alone";
  EXPECT_NEAR(Length(player.At("Left Cushion") - first), 0, 0.3f);
}

TEST(Armchair, TheCatComesCloserOnlyAsLongAsTheHandIsBusy) {
  LevelPlayer player("Armchair");
  ReachForIt(player);
  const auto carry = [&](Vec2 to) {
    player.Point(player.At("Wool"));
    player.Press();
    player.Point(to);
    player.Until(
        "it watches from the next seat",
        [&] { return Looks(player) == "cat_cushion_awake" && player.At("Cat").y > -0.7f; }, 2);
    player.Release();
    player.Wait(0.5f);
  };
  carry({3, -4});
  EXPECT_EQ(Looks(player), "cat_cushion") << "seen, it is a cushion again, though in another place";
  player.Point(player.At("Cat"));
  player.Wait(1.2f);
  carry({0, -4});
  EXPECT_FALSE(Cat(player).catPet) << "it has nowhere to lie yet";
}

TEST(Armchair, ItTakesASeatAndGivesItToNobody) {
  LevelPlayer player("Armchair");
  AwaitHand(player);
  player.Put("Left Cushion", {0, -0.5f});
  player.Put("Middle Cushion", {0, -0.5f});
  EXPECT_NEAR(player.At("Middle Cushion").x, -2.2f, 0.3f) << "the next one that is free";
  const Vec2 seat = player.At("Cat"), floor = player.At("Right Cushion"), neighbour = player.At("Left Cushion");
  EXPECT_NEAR(seat.x, 2.2f, 0.1f);
  for (const Vec2 at : {seat - Vec2{0.5f, 0}, seat - Vec2{0.5f, -2}, neighbour}) {
    player.Try("Right Cushion", at);
    player.Until("it is given back", [&] { return Length(player.At("Right Cushion") - floor) < 0.3f; }, 2);
  }
  EXPECT_LT(Length(player.At("Left Cushion") - neighbour), 0.1f) << "it doesn't go along, to lie hidden there";
}

TEST(Armchair, TheLastSeatIsTheHandsToFill) {
  LevelPlayer player("Armchair");
  for (std::size_t i = 0; i + 1 < s_tidy.moves.size(); ++i) s_tidy.moves[i](player);
  EXPECT_LT(player.At("Cat").y, -1.5f) << "it has left";
  EXPECT_LT(player.At("Right Cushion").y, -1.5f) << "nothing jumps in by itself";
  player.Point(player.At("Right Cushion"));
  player.Press();
  player.Point({2.2f, 1});
  player.Wait(1);
  EXPECT_LT(player.At("Cat").y, -1.5f) << "nor does it take the seat again";
}

TEST(Armchair, ItComesAtOnceAndLeavesAllAsItWasPut) {
  LevelPlayer player("Armchair");
  AwaitHand(player);
  player.Put("Wool", {0, -1});
  player.Put("Left Cushion", {-4.5f, 1.1f});  // an arm will do as well
  player.Put("Middle Cushion", {-2.2f, -0.5f});
  player.Put("Right Cushion", {4.5f, 1.1f});
  EXPECT_FALSE(Cat(player).catPet) << "for a moment it is one more cushion";
  player.Until("it lies there", [&] { return Cat(player).catPet; }, 1.5f);
  player.Until("it is solved", [&] { return player.Solution() == s_tidy.id; }, 4);
  EXPECT_NEAR(player.At("Left Cushion").x, -4.5f, 0.3f);
  EXPECT_NEAR(player.At("Wool").x, 0, 0.3f);
}

TEST(Armchair, TheCatKeepsTheHand) {
  LevelPlayer player("Armchair");
  for (const Move& move : s_tidy.moves) move(player);
  player.Until("it lies on them", [&] { return Cat(player).catPet; }, 2);
  player.Frames(2);
  EXPECT_FALSE(GameCursor::Input()->cursorSprite->IsEnabled()) << "there are no two of them";
  EXPECT_TRUE(player.Thing("Hand").IsActive() && player.Thing("Paw").IsActive());
  EXPECT_EQ(player.Solution(), "");
  player.Until("it is solved", [&] { return player.Solution() == s_tidy.id; }, 4);
  for (const char* cushion : {"Left Cushion", "Middle Cushion", "Right Cushion"})
    EXPECT_GT(player.At(cushion).y, -1) << cushion << " is still below it";
  player.Until("the player has it back", [] { return GameCursor::Input()->cursorSprite->IsEnabled(); }, 5);
  player.Frames(2);
  EXPECT_FALSE(player.Thing("Hand").IsActive());
}

}  // namespace
