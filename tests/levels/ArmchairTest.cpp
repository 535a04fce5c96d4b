#include "engine/ui/Image.h"
#include "game/input/GameCursor.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

CatInterludeLevelObject& Cat(LevelPlayer& player) { return *player.Thing("Cat").Get<CatInterludeLevelObject>(); }
void IsReady(LevelPlayer& player) {
  player.Until("the cat is ready", [&] { return Cat(player).mouseAvailable; }, 25);
}

const LevelSolution s_stroke{"Armchair", "CatInterludeController_0", {IsReady, Tap("Cat")}, false, 2};

TEST(Armchair, HasNoHandUntilTheCatIsReady) {
  LevelPlayer player("Armchair");
  const GameCursor& hand = *GameCursor::Input();
  for (int i = 0; i < 10; ++i) {
    player.Click(player.At("Cat"));
    EXPECT_FALSE(hand.cursorActive());
    player.Wait(0.5f);
  }
  EXPECT_FALSE(Cat(player).catPet);
  player.Pause();
  player.Wait(1);
  EXPECT_TRUE(hand.cursorActive()) << "a menu wants one";
  player.Choose("Resume");
  player.Wait(1);
  EXPECT_FALSE(hand.cursorActive());
  IsReady(player);
  player.Point({-6, 3});
  player.Frames(2);
  EXPECT_EQ(hand.cursorState, GameCursor::CursorState::Hand);
  player.Point(player.At("Cat"));
  player.Frames(2);
  EXPECT_EQ(hand.cursorState, GameCursor::CursorState::Pet1);
}

TEST(Armchair, TheCatKeepsTheHand) {
  LevelPlayer player("Armchair");
  s_stroke.moves[0](player);
  player.Click(player.At("Cat") + Vec2{-1, 0.5f});
  EXPECT_TRUE(Cat(player).catPet);
  player.Wait(2);
  EXPECT_FALSE(GameCursor::Input()->cursorSprite->IsEnabled()) << "there are no two of them";
  EXPECT_TRUE(player.Thing("Hand").IsActive() && player.Thing("Paw").IsActive());
  EXPECT_EQ(player.Solution(), "");
  player.Until("it is solved", [&] { return player.Solution() == s_stroke.id; }, 3);
  player.Until("the player has it back", [] { return GameCursor::Input()->cursorSprite->IsEnabled(); }, 5);
}

}  // namespace
