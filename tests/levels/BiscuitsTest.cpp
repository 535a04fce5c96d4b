#include <set>

#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/levels/biscuits/Envies.h"
#include "game/objects/DragObject.h"
#include "tests/levels/Thoughts.h"

namespace {

constexpr Vec2 kPlates[]{{-5.4f, 0.7f}, {0, 0.7f}, {5.4f, 0.7f}}, kNapkin{5.75f, -2.9f};

Move OnPlate(const char* biscuit, int plate, Vec2 at) { return Put(biscuit, kPlates[plate] + at); }
constexpr Vec2 kUpper{0, 0.9f}, kLower{0, -0.9f}, kLeft{-0.9f, -0.6f}, kRight{0.9f, -0.6f};

const LevelSolution s_fair{
    "Biscuits",
    "Distributables_0",
    {OnPlate("Star 1", 0, kUpper), OnPlate("Heart 1", 0, kLower), OnPlate("Star 2", 1, kUpper),
     OnPlate("Heart 2", 1, kLower), OnPlate("Star 3", 2, kUpper), OnPlate("Heart 3", 2, kLower), Put("Fish", kNapkin)}};
const LevelSolution s_kinds{"Biscuits",
                            "Distributables_1",
                            {OnPlate("Star 1", 0, kUpper), OnPlate("Star 2", 0, kLeft), OnPlate("Star 3", 0, kRight),
                             OnPlate("Heart 1", 2, kUpper), OnPlate("Heart 2", 2, kLeft),  // with what is baked to it
                             OnPlate("Fish", 1, {})}};

TEST(Biscuits, AreUnfairWithTheFishOnAPlate) {
  constexpr float outOfView = 10.5f;  // with all of a paw
  LevelPlayer player("Biscuits");
  player.Wait(6);
  EXPECT_GT(player.At("Paw").x, outOfView) << "nobody thinks of the cat yet";
  for (std::size_t i = 0; i + 1 < s_fair.moves.size(); ++i) s_fair.moves[i](player);
  player.Put("Fish", kPlates[1] + Vec2{1.7f, 0});
  EXPECT_TRUE(player.Loose("Fish").Placed());
  EXPECT_LT(Length(player.At("Fish") - kPlates[1]), 1.45f) << "it has slid in from the rim";
  EXPECT_EQ(player.Solution(), "");
  player.Until("the cat insists", [&] { return player.At("Paw").x < outOfView - 1; }, 2);
  player.Put("Fish", kNapkin);
  EXPECT_EQ(player.Solution(), "Distributables_0");
}

TEST(Biscuits, AreWishedForByWhoeverLacksAKindWhileTheCatHasItsShare) {
  LevelPlayer player("Biscuits");
  for (const Move& move : {OnPlate("Star 1", 0, kUpper), OnPlate("Star 2", 0, kLower), OnPlate("Heart 1", 1, kUpper),
                           OnPlate("Heart 2", 1, kLower), OnPlate("Star 3", 2, kUpper), OnPlate("Heart 3", 2, kLower)})
    move(player);
  player.Put("Fish", kNapkin);
  const auto wishes = [&](const char* guest, const char* biscuit) {
    const SceneObject& wish = player.Thing("Wish");
    return wish.Get<SpriteRenderer>()->sprite == player.Thing(biscuit).Get<SpriteRenderer>()->sprite &&
           Length(player.At("Thought") - player.At(guest)) < 0.5f;
  };
  player.Until("two stars are no heart", [&] { return wishes("Left Guest", "Heart 1"); }, 2);
  player.Until("nor the other way round", [&] { return wishes("Middle Guest", "Star 1"); });
  EXPECT_GT(player.At("Paw").x, 10.5f) << "the fish lies where it belongs";
  player.Until("who has both is content", [&] { return wishes("Left Guest", "Heart 1"); }, 10);
}

TEST(Biscuits, AreWishedForOnceTheHandRestsThoughTheOthersAreStillToCome) {
  LevelPlayer player("Biscuits");
  for (int plate : {0, 1, 2}) OnPlate(("Star " + std::to_string(plate + 1)).c_str(), plate, kUpper)(player);
  player.Until("one thinks of a heart", [&] { return SomebodyThinks(player); });
}

TEST(Biscuits, OnTheNapkinAreTheCatsInAnyOrder) {
  LevelPlayer player("Biscuits");
  for (std::size_t i = 0; i + 1 < s_kinds.moves.size(); ++i) s_kinds.moves[i](player);
  player.Put("Fish", kNapkin);
  EXPECT_EQ(player.Solution(), "Distributables_1");
  player.Until("it is taken away", [&] { return player.At("Fish").x > 10; }, 8);
}

TEST(Biscuits, AreLookedAtByWhoeverHasFewer) {
  LevelPlayer player("Biscuits");
  auto look = [&](const char* guest) {
    player.Wait(1);
    return player.Thing(guest).GetInChildren<Envies>()->Look();
  };
  OnPlate("Star 1", 2, kUpper)(player);
  OnPlate("Star 2", 0, kUpper)(player);
  OnPlate("Heart 1", 0, kLower)(player);
  EXPECT_LT(look("Right Guest").x, -0.15f) << "at the heart";
  EXPECT_LT(look("Middle Guest").x, -0.15f) << "where there is more";
  EXPECT_LT(std::abs(look("Left Guest").x), 0.1f) << "at what lies before it, with nobody to envy";
  OnPlate("Heart 2", 2, kLower)(player);
  OnPlate("Heart 3", 2, kLeft)(player);
  EXPECT_GT(look("Left Guest").x, 0.15f);
}

TEST(Biscuits, AllOnTheNapkinAreLookedAtByEverybody) {
  LevelPlayer player("Biscuits");
  const auto look = [&] {
    player.Wait(1);
    return player.Thing("Left Guest").GetInChildren<Envies>()->Look();
  };
  player.Put("Fish", kNapkin);
  EXPECT_LT(look().x, 0.05f) << "that one is the cat's";
  for (const char* biscuit : {"Star 1", "Star 2", "Star 3", "Heart 1", "Heart 2", "Heart 3"})
    player.Put(biscuit, kNapkin);
  EXPECT_GT(look().x, 0.1f);
}

TEST(Biscuits, ArePassedOnFromPlateToPlateUntilAllHaveTheSame) {
  LevelPlayer player("Biscuits");
  for (const Move& move : s_kinds.moves) move(player);
  player.Until("a guest helps itself", [&] { return player.Thing("Left Arm").Child("Reaching Paw")->IsActive(); }, 4);
  player.Wait(6);
  auto plateOf = [&](const std::string& biscuit) {
    return std::lround(player.At(biscuit).x / 5.4f);  // -1 to 1
  };
  for (const std::string kind : {"Star ", "Heart "}) {
    const std::set<long> plates{plateOf(kind + "1"), plateOf(kind + "2"), plateOf(kind + "3")};
    EXPECT_EQ(plates.size(), 3) << kind;
  }
  EXPECT_GT(player.At("Fish").x, 10) << "and what can't be shared is the cat's";
}

TEST(Biscuits, HeapedOntoOnePlateAreSharedOutByTheGuests) {
  LevelPlayer player("Biscuits");
  const Vec2 around[]{{-1, 0.8f}, {0, 1.1f}, {1, 0.8f}, {-1, -0.6f}, {0, -1}, {1, -0.6f}, {}};
  const char* biscuits[]{"Star 1", "Star 2", "Star 3", "Heart 1", "Heart 2", "Heart 3", "Fish"};
  for (int i = 0; i < 7; ++i) OnPlate(biscuits[i], 1, around[i])(player);
  EXPECT_EQ(player.Solution(), "Distributables_1") << "as with a kind on each plate, they see to it";
  player.Until("the cat has its share", [&] { return player.At("Fish").x > 10; }, 15);
}

TEST(Biscuits, LieBesideANapkinThatSomebodyHoldsOnTo) {
  LevelPlayer player("Biscuits");
  player.Click(kNapkin);
  EXPECT_TRUE(player.Thing("Napkin").Get<Answers>()->IsMoving());
  player.Until("a paw is seen", [&] { return player.At("Paw").x < 10.5f; }, 1);
}

TEST(Biscuits, ThatHaveBakedTogetherBreakWhereAGuestHoldsOnToOne) {
  LevelPlayer player("Biscuits");
  const auto apart = [&] { return Length(player.At("Heart 3") - player.At("Heart 2")); };
  const float baked = apart();
  player.Put("Heart 3", {0, -1.6f});
  EXPECT_NEAR(apart(), baked, 0.01f) << "on the cloth nobody does";
  OnPlate("Heart 2", 1, kUpper)(player);
  player.Wait(1);
  EXPECT_NEAR(apart(), baked, 0.01f);
  for (const char* heart : {"Heart 2", "Heart 3"}) EXPECT_LT(Length(player.At(heart) - kPlates[1]), 1.45f) << heart;
  OnPlate("Heart 3", 2, kUpper)(player);
  EXPECT_GT(apart(), 4);
}

TEST(Biscuits, StayOnTheCloth) {
  LevelPlayer player("Biscuits");
  player.Put("Fish", {8.7f, 3});
  EXPECT_LT(player.At("Fish").x, 8);
}

}  // namespace
