#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "game/input/GameCursor.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

CatInterludeLevelObject& Cat(LevelPlayer& player) { return *player.Thing("Cat").Get<CatInterludeLevelObject>(); }
void ComesOut(LevelPlayer& player) {
  player.Until("the cat trusts the hand", [&] { return Cat(player).TakesInput(); }, 8);
}
void Reach(LevelPlayer& player) { player.Try("Cat", player.At("Cat")); }
std::string Looks(LevelPlayer& player) { return player.Thing("Cat").Get<SpriteRenderer>()->sprite->name; }

const LevelSolution s_stroke{"Armchair", "CatInterludeController_0", {Reach, ComesOut, Tap("Cat")}, 0, 2};

TEST(Armchair, TheCatHidesFromAQuickHandAndComesToAQuietOne) {
  LevelPlayer player("Armchair");
  EXPECT_GT(GameCursor::Input()->timesHidden, 0) << "there is no hand at first";
  player.Until("it is out", [&] { return Looks(player) == "cat_cushion_awake"; }, 6);
  EXPECT_TRUE(GameCursor::Input()->cursorActive());
  player.Click(player.At("Cat"));
  player.Frames(2);
  EXPECT_EQ(Looks(player), "cat_cushion");
  EXPECT_FALSE(Cat(player).catPet);
  ComesOut(player);
  player.Frames(2);
  EXPECT_EQ(GameCursor::Input()->cursorState, GameCursor::CursorState::Pet1);
}

TEST(Armchair, TheCatKeepsTheHand) {
  LevelPlayer player("Armchair");
  player.Wait(2);
  player.Point(player.At("Cat") + Vec2{-1, 0.5f});
  ComesOut(player);
  player.Press();
  player.Frames(2);
  player.Release();
  EXPECT_TRUE(Cat(player).catPet);
  player.Wait(1.5f);
  EXPECT_FALSE(GameCursor::Input()->cursorSprite->IsEnabled()) << "there are no two of them";
  EXPECT_TRUE(player.Thing("Hand").IsActive() && player.Thing("Paw").IsActive());
  EXPECT_EQ(player.Solution(), "");
  player.Until("it is solved", [&] { return player.Solution() == s_stroke.id; }, 3);
  player.Until("the player has it back", [] { return GameCursor::Input()->cursorSprite->IsEnabled(); }, 5);
}

}  // namespace
