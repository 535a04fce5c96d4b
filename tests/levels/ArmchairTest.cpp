#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "game/answers/Answers.h"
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

const LevelSolution s_tidy{"Armchair",
                           "CatInterludeController_0",
                           {ReachForIt, Put("Left Cushion", {-2.2f, -0.5f}), Put("Middle Cushion", {0, -0.5f}),
                            Put("Right Cushion", {2.2f, -0.5f})},
                           0,
                           1};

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
        "it watches from the next perch",
        [&] { return Looks(player) == "cat_cushion_awake" && player.At("Cat").y > 0.8f; }, 2);
    player.Release();
    player.Wait(0.5f);
  };
  carry({3, -4});
  EXPECT_EQ(Looks(player), "cat_cushion") << "seen, it is a cushion again, though in another place";
  player.Point(player.At("Cat"));
  player.Wait(1.2f);
  carry({0, -4});
  EXPECT_FALSE(Cat(player).catPet) << "it has nowhere to lie yet";
  for (std::size_t i = 1; i < s_tidy.moves.size(); ++i) s_tidy.moves[i](player);
  player.Wait(0.5f);
  EXPECT_EQ(Looks(player), "cat_sprawls");
  player.Until("it is solved", [&] { return player.Solution() == s_tidy.id; }, 8);
}

TEST(Armchair, WhoHasNeverReachedForTheCatMeetsItFirst) {
  LevelPlayer player("Armchair");
  player.Until("there is a hand", [&] { return Cat(player).TakesInput(); }, 6);
  const std::pair<const char*, float> cushions[] = {
      {"Left Cushion", -2.2f}, {"Middle Cushion", 0}, {"Right Cushion", 2.2f}};
  for (const auto& [cushion, x] : cushions) player.Put(cushion, {x, -0.5f}), player.Wait(0.5f);
  EXPECT_EQ(Looks(player), "cat_cushion") << "it is one more cushion";
  const Vec2 cat = player.At("Cat");
  player.Tap("Cat");
  player.Wait(0.6f);
  EXPECT_GT(Length(player.At("Cat") - cat), 1) << "which doesn't want to be put there";
  for (const auto& [cushion, x] : cushions) EXPECT_NEAR(player.At(cushion).x, x, 0.3f) << "nor drives out the others";
  player.Point({0, 4});
  player.Until("it comes to a hand that leaves it alone", [&] { return player.Solution() == s_tidy.id; }, 40);
}

TEST(Armchair, ACushionOnAnotherTakesTheNextSeat) {
  LevelPlayer player("Armchair");
  player.Until("there is a hand", [&] { return Cat(player).TakesInput(); }, 6);
  const Vec2 on{0, -0.6f}, above{0, 2};
  for (const auto& [cushion, at] : {std::pair("Left Cushion", on), {"Middle Cushion", on}, {"Right Cushion", above}})
    player.Try(cushion, at), player.Wait(1);
  for (const char* cushion : {"Left Cushion", "Middle Cushion", "Right Cushion"})
    EXPECT_NEAR(player.At(cushion).y, on.y, 0.2f) << cushion;
  EXPECT_NEAR(std::abs(player.At("Middle Cushion").x - player.At("Right Cushion").x), 4.4f, 0.3f);
}

TEST(Armchair, InTheDarkTheCatComesByItself) {
  for (const bool isDarkFirst : {true, false}) {
    LevelPlayer player("Armchair");
    const auto pullCord = [&] {
      player.Point(player.At("Cord"));
      player.Press();
      player.Release();
    };
    player.Until("there is a hand", [&] { return Cat(player).TakesInput(); }, 6);
    if (isDarkFirst) pullCord(), player.Wait(0.5f);
    player.Put("Left Cushion", {-4.5f, 1.1f});  // an arm will do as well
    player.Put("Middle Cushion", {-1.5f, -0.5f});
    player.Put("Right Cushion", {1.5f, -0.5f});
    if (!isDarkFirst) {
      const auto& cord = *player.Thing("Cord").Get<Answers>();
      player.Until("the cord swings", [&] { return cord.IsMoving(); }, 5);
      EXPECT_FALSE(Cat(player).catPet) << "by lamplight it is one more cushion";
      pullCord();
    }
    player.Until("it lies there", [&] { return Cat(player).catPet; }, 3);
  }
}

TEST(Armchair, TheCatKeepsTheHand) {
  LevelPlayer player("Armchair");
  for (const Move& move : s_tidy.moves) move(player);
  player.Until("it lies on it", [&] { return Cat(player).catPet; }, 2);
  player.Frames(2);
  EXPECT_FALSE(GameCursor::Input()->cursorSprite->IsEnabled()) << "there are no two of them";
  EXPECT_TRUE(player.Thing("Hand").IsActive() && player.Thing("Paw").IsActive());
  EXPECT_EQ(player.Solution(), "");
  player.Until("it is solved", [&] { return player.Solution() == s_tidy.id; }, 4);
  player.Until("the player has it back", [] { return GameCursor::Input()->cursorSprite->IsEnabled(); }, 5);
  player.Frames(2);
  EXPECT_FALSE(player.Thing("Hand").IsActive());
}

}  // namespace
