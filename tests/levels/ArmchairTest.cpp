#include "engine/ui/Image.h"
#include "game/input/GameCursor.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

CatInterludeLevelObject& Cat(LevelPlayer& player) { return *player.Thing("Cat").Get<CatInterludeLevelObject>(); }

void AwaitHand(LevelPlayer& player) {
  player.Until(
      "there is a hand", [&] { return Cat(player).mouseAvailable; }, 8);
}

const LevelSolution s_stroked{"Armchair", "CatInterludeController_0", {AwaitHand, Tap("Cat")}, 0, 1.5f};

TEST(Armchair, ThereIsNoHandUntilTheCatHasTakenItsPlace) {
  LevelPlayer player("Armchair");
  const GameCursor& hand = *GameCursor::Input();
  for (int i = 0; i < 4; ++i) {
    player.Click(player.At("Cat"));
    EXPECT_FALSE(hand.cursorActive());
    player.Wait(0.5f);
  }
  player.Pause();
  player.Wait(1);
  EXPECT_TRUE(hand.cursorActive()) << "a menu wants one";
  player.Choose("Resume");
  player.Wait(0.5f);
  EXPECT_FALSE(hand.cursorActive());
  EXPECT_FALSE(Cat(player).catPet);
  AwaitHand(player);
  EXPECT_NEAR(player.At("Cat").x, 0, 0.2f) << "between the cushions";
  player.Point({-6, 3});
  player.Frames(2);
  EXPECT_EQ(hand.cursorState, GameCursor::CursorState::Hand);
  player.Point(player.At("Cat"));
  player.Frames(2);
  EXPECT_EQ(hand.cursorState, GameCursor::CursorState::Pet1);
}

TEST(Armchair, TheCatWaitsUntilItIsStrokedAndKeepsTheHand) {
  LevelPlayer player("Armchair");
  AwaitHand(player);
  for (const char* other : {"Left Cushion", "Lamp", "Clock", "Wool"}) player.Click(player.At(other)), player.Wait(3);
  EXPECT_FALSE(Cat(player).catPet);
  player.Click(player.At("Cat") + Vec2{-1, 0.5f});
  EXPECT_TRUE(Cat(player).catPet);
  player.Wait(2);
  EXPECT_FALSE(GameCursor::Input()->cursorSprite->IsEnabled()) << "there are no two of them";
  EXPECT_TRUE(player.Thing("Hand").IsActive() && player.Thing("Paw").IsActive());
  EXPECT_EQ(player.Solution(), "");
  player.Until(
      "it is solved", [&] { return player.Solution() == s_stroked.id; }, 2);
  player.Until(
      "the player has it back", [] { return GameCursor::Input()->cursorSprite->IsEnabled(); }, 5);
  player.Frames(2);
  EXPECT_FALSE(player.Thing("Hand").IsActive());
}

}  // namespace
