#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "game/input/GameCursor.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

CatInterludeLevelObject& Cat(LevelPlayer& player) {
  return *player.Thing("Nap").GetInChildren<CatInterludeLevelObject>(Inactive::Included);
}

void MakeRoom(LevelPlayer& player) {
  player.Tap("Fur");
  player.Until("the place is free", [&] { return player.Thing("Middle Seat").IsActive(); }, 2);
}

void AwaitHand(LevelPlayer& player) {
  player.Until("there is a hand", [&] { return Cat(player).mouseAvailable; }, 8);
}

const LevelSolution s_stroked{"Armchair",
                              "CatInterludeController_0",
                              {MakeRoom, Put("Tail End", {-2.46f, -0.75f}), Put("Belly", {0, -0.75f}),
                               Put("Head", {2.46f, -0.75f}), AwaitHand, Tap("Cat")},
                              1,
                              2.45f};

void MakeBed(LevelPlayer& player) {
  for (int i = 0; i < 4; ++i) s_stroked.moves[i](player);
}

TEST(Armchair, WhoPretendsToBeACushionMakesRoomOnlyForAHand) {
  LevelPlayer player("Armchair");
  const Vec2 floor = player.At("Belly"), seat = player.At("Fur");
  player.Try("Belly", {0, -0.75f});
  player.Until("it is given back", [&] { return Length(player.At("Belly") - floor) < 0.3f; }, 2);
  EXPECT_LT(Length(player.At("Fur") - seat), 0.1f);
  MakeRoom(player);
  EXPECT_LT(player.At("Fur").y, -3);
  player.Put("Belly", {0, -0.75f});
  EXPECT_TRUE(player.Loose("Belly").Placed());
}

TEST(Armchair, TheFrontOfTheSeatBelongsToItsPlaces) {
  LevelPlayer player("Armchair");
  player.Put("Head", {2.46f, -2.9f});
  EXPECT_TRUE(player.Loose("Head").Placed());
}

TEST(Armchair, WhoPretendsToBeACushionLooksAtWhatIsLaidBelowItOrOnTheFloor) {
  for (const Vec2 place : {Vec2{0, -2.4f}, Vec2{-0.9f, -3.35f}}) {
    LevelPlayer player("Armchair");
    player.Try("Belly", place);
    player.Until(
        "it looks", [&] { return player.Thing("Fur").Need<SpriteRenderer>().sprite->name == "cat_cushion_opens"; }, 3);
  }
}

TEST(Armchair, TheCatComesOnlyToABedInOrder) {
  LevelPlayer player("Armchair");
  MakeRoom(player);
  player.Put("Head", {-2.46f, -0.75f});
  player.Put("Belly", {0, -0.75f});
  player.Put("Tail End", {2.46f, -0.75f});
  player.Wait(2);
  EXPECT_FALSE(Cat(player).object().IsActive());
  player.Put("Head", {2.46f, -0.75f});  // they change places
  EXPECT_TRUE(Cat(player).object().IsActive());
}

TEST(Armchair, ThereIsNoHandUntilTheCatHasTakenItsPlace) {
  LevelPlayer player("Armchair");
  const GameCursor& hand = *GameCursor::Input();
  EXPECT_TRUE(hand.cursorActive());
  MakeBed(player);
  for (int i = 0; i < 4; ++i) {
    player.Click(player.At("Fur"));
    EXPECT_FALSE(hand.cursorActive());
    player.Wait(0.3f);
  }
  player.Pause();
  player.Wait(1);
  EXPECT_TRUE(hand.cursorActive()) << "a menu wants one";
  player.Choose("Resume");
  player.Wait(0.5f);
  EXPECT_FALSE(hand.cursorActive());
  EXPECT_FALSE(Cat(player).catPet);
  AwaitHand(player);
  EXPECT_NEAR(player.At("Cat").x, 0, 0.2f) << "on its bed";
  player.Point({-6, 3});
  player.Frames(2);
  EXPECT_EQ(hand.cursorState, GameCursor::CursorState::Hand);
  player.Point(player.At("Cat"));
  player.Frames(2);
  EXPECT_EQ(hand.cursorState, GameCursor::CursorState::Pet1);
}

TEST(Armchair, TheCatWaitsUntilItIsStrokedAndKeepsTheHand) {
  LevelPlayer player("Armchair");
  MakeBed(player);
  AwaitHand(player);
  for (const char* other : {"Tail End", "Lamp", "Clock", "Wool"}) player.Click(player.At(other)), player.Wait(3);
  EXPECT_FALSE(Cat(player).catPet);
  player.Click(player.At("Cat") + Vec2{-1, 0.5f});
  EXPECT_TRUE(Cat(player).catPet);
  player.Wait(2);
  EXPECT_FALSE(GameCursor::Input()->cursorSprite->IsEnabled()) << "there are no two of them";
  EXPECT_TRUE(player.Thing("Hand").IsActive() && player.Thing("Paw").IsActive());
  EXPECT_EQ(player.Solution(), "");
  player.Until("it is solved", [&] { return player.Solution() == s_stroked.id; }, 2);
  player.Until("the player has it back", [] { return GameCursor::Input()->cursorSprite->IsEnabled(); }, 5);
  player.Frames(2);
  EXPECT_FALSE(player.Thing("Hand").IsActive());
}

}  // namespace
