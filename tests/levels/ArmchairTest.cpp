#include "engine/content/Content.h"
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
void Reach(LevelPlayer& player) { player.Point(player.At("Cat")); }
std::string Looks(LevelPlayer& player) { return player.Thing("Cat").Get<SpriteRenderer>()->sprite->name; }

void IsFound(LevelPlayer& player) {
  Reach(player);
  ComesOut(player);
  player.Tap("Cat");
  player.Wait(0.6f);
}

const LevelSolution s_stroke{
    "Armchair", "CatInterludeController_0", {IsFound, IsFound, Reach, ComesOut, Tap("Cat")}, 0, 2};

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

TEST(Armchair, TheCatMayLetItselfBeStrokedFromTheFirst) {
  LevelPlayer player("");
  Content::Get().GetTemplate("next_door/levels/armchair")->GetInChildren<CatInterludeLevelObject>()->preIntroOrder = {};
  player.Begin("Armchair");
  ComesOut(player);
}

TEST(Armchair, TheCatMindsNoHandInTheDark) {
  LevelPlayer player("Armchair");
  auto isThereAfterAQuickMove = [&] {
    ComesOut(player);
    player.Point(player.At("Cat") - Vec2{1, 0});
    player.Frames();
    player.Point(player.At("Cat"));
    player.Frames(2);
    return Cat(player).TakesInput();
  };
  EXPECT_FALSE(isThereAfterAQuickMove());
  player.Click(player.At("Cord"));
  player.Wait(0.5f);
  EXPECT_TRUE(isThereAfterAQuickMove());
}

TEST(Armchair, TheCatChangesPlacesWithACushionThatLiesAlone) {
  LevelPlayer player("Armchair");
  const Vec2 first = player.At("Cat"), alone = player.At("Upper Cushion");
  IsFound(player);
  EXPECT_NEAR(Length(player.At("Cat") - alone), 0, 0.1f);
  EXPECT_NEAR(Length(player.At("Upper Cushion") - first), 0, 0.3f);
}

TEST(Armchair, AHandThatStaysOnTheCatStrokesIt) {
  LevelPlayer player("Armchair");
  for (int i = 0; i < 3; ++i) {
    Reach(player);
    ComesOut(player);
    player.Wait(4);
  }
  player.Until("it is solved", [&] { return player.Solution() == s_stroke.id; }, 8);
}

TEST(Armchair, TheCatThinksOfTheHandThatTidiesUp) {
  LevelPlayer player("Armchair");
  const auto thinks = [&] { return player.Thing("Thought of a Hand").AtPath("Bubble")->LocalScale().x > 0.5f; };
  player.Wait(8);
  EXPECT_FALSE(thinks()) << "nothing has been tidied yet";
  player.Try("Upper Cushion", {-2.4f, -0.5f});
  player.Until("she thinks of it", thinks);
}

TEST(Armchair, TheCatKeepsTheHand) {
  LevelPlayer player("Armchair");
  IsFound(player);
  IsFound(player);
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
  player.Frames(2);
  EXPECT_FALSE(player.Thing("Hand").IsActive());
}

}  // namespace
