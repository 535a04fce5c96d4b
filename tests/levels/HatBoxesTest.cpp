#include <algorithm>
#include <array>

#include "engine/render/DrawOrder.h"
#include "game/answers/Answers.h"
#include "game/answers/GivesALittle.h"
#include "game/audio/SoundFX.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// Above the other towers, from where it falls.
Move Onto(const char* box, int tower) { return Put(box, {4.1f * tower - 4.1f, 3}); }

const std::vector<Move> kThreeTowers{Onto("Right Waves", 1), Onto("Left Waves", 1), Onto("Middle Sun", 2),
                                     Onto("Left Sun", 2)};

std::vector<Move> Towers() {
  std::vector<Move> moves = kThreeTowers;
  moves.push_back(Onto("Moon Box", 1));
  return moves;
}
const LevelSolution s_pyramid{
    "Hat Boxes",
    "StackableGrid_0",
    {Onto("Middle Sun", 1), Onto("Right Waves", 1), Onto("Left Sun", 1), Onto("Moon Box", 2), Onto("Left Sun", 0)},
    0,
    1.8f};
const LevelSolution s_towers{"Hat Boxes", "StackableGrid_1", Towers(), 0, 1.8f};
const LevelSolution s_twoRows{"Hat Boxes",
                              "StackableGrid_2",
                              {Onto("Middle Sun", 1), Onto("Left Sun", 1), Onto("Moon Box", 1), Onto("Right Waves", 0),
                               Onto("Left Waves", 0), Onto("Moon Box", 2)},
                              0,
                              1.8f};

bool HasBow(LevelPlayer& player, const char* box) { return player.Thing(box).Child("Bow")->IsActive(); }

TEST(HatBoxes, ThreeTowersAreTiedButForTheBoxOnWhichTheCatLies) {
  LevelPlayer player("Hat Boxes");
  for (const Move& move : kThreeTowers) move(player);
  player.Wait(1);
  EXPECT_EQ(player.Solution(), "");
  for (const char* box : {"Right Waves", "Left Waves", "Right Sun", "Middle Sun"}) EXPECT_TRUE(HasBow(player, box));
  EXPECT_FALSE(HasBow(player, "Left Sun")) << "the highest";
  EXPECT_NEAR(player.At("Guest").x, player.At("Left Sun").x, 0.1f);
  Onto("Moon Box", 1)(player);
  player.Until("she has moved in", [&] { return !player.Thing("Guest").IsActive(); }, 3);
  EXPECT_TRUE(HasBow(player, "Left Sun"));
  EXPECT_EQ(player.Solution(), "StackableGrid_1");
}

TEST(HatBoxes, TheCatMovesOntoWhateverStandsHigher) {
  LevelPlayer player("Hat Boxes");
  const auto liesOn = [&](const char* box) {
    return Length(player.At("Guest") - player.At(box) - Vec2{0, 1.05f}) < 0.1f;
  };
  player.Wait(1);
  EXPECT_TRUE(liesOn("Middle Sun"));
  Onto("Middle Sun", 1)(player);
  player.Until("she has leapt over", [&] { return liesOn("Right Waves"); }, 3);
  player.Wait(1);
  EXPECT_TRUE(player.Thing("Guest").IsActive());
  Onto("Right Waves", 1)(player);
  Onto("Left Sun", 1)(player);
  player.Until("what comes down on her has lifted her", [&] { return liesOn("Left Sun"); }, 0.6f);
}

TEST(HatBoxes, TheCatIsNeverInTwoPlaces) {
  LevelPlayer player("Hat Boxes");
  const auto isSeenAtHome = [&] {
    const SceneObject& box = player.Thing("Moon Box");
    return std::ranges::count_if(std::array{"Lid", "Under The Lid", "Tail"},
                                 [&](const char* part) { return box.Child(part)->IsActive(); });
  };
  for (const Move& move : {Onto("Middle Sun", 1), Onto("Left Sun", 1), Onto("Moon Box", 1)}) move(player);
  player.Until("she has moved in", [&] { return !player.Thing("Guest").IsActive() && isSeenAtHome() == 3; }, 3);
  Onto("Moon Box", 0)(player);
  player.Until("she has leapt out", [&] { return player.Thing("Guest").IsActive(); }, 3);
  player.Wait(0.1f);
  EXPECT_EQ(isSeenAtHome(), 0);
}

TEST(HatBoxes, CatAndLidAnswerTheHand) {
  LevelPlayer player("Hat Boxes");
  player.Wait(1);
  for (const char* part : {"Cat", "Hat"}) {
    const SceneObject& thing = *player.Thing("Guest").Child(part);
    player.Click(thing.Position().xy());
    EXPECT_TRUE(thing.Get<Answers>()->IsMoving()) << part;
    player.Wait(1);
  }
}

TEST(HatBoxes, LeanTogetherWhileTheirRibbonsAreApart) {
  LevelPlayer player("Hat Boxes");
  Onto("Middle Sun", 1)(player);
  player.Wait(1);
  const auto lean = [&](const char* box) { return ShorterTurn(0, player.Thing(box).Rotation()); };
  player.Until("they do", [&] { return lean("Right Sun") > 1; }, 3);
  EXPECT_LT(lean("Left Sun"), 0) << "towards the others, on its right";
  player.Wait(1);
  EXPECT_LT(lean("Right Sun"), 1);
}

TEST(HatBoxes, OnceAllAreTiedTheCatFetchesHerOwnUpFromTheFloor) {
  struct Case {
    std::vector<Move> moves;
    Vec2 top;
  };
  const std::vector<Move> sunsBetween{Onto("Middle Sun", 1), Onto("Left Sun", 1),  Onto("Right Waves", 0),
                                      Onto("Left Waves", 0), Onto("Right Sun", 1), Onto("Left Waves", 2),
                                      Onto("Right Waves", 2)};
  for (const Case& c : {Case{kThreeTowers, {0, 1.5f}}, Case{sunsBetween, {4.1f, 1.5f}}}) {
    LevelPlayer player("Hat Boxes");
    for (const Move& move : c.moves) move(player);
    player.Until("it is in order", [&] { return player.Solution() == "StackableGrid_1"; }, 4);
    player.Until("it has its place", [&] { return Length(player.At("Moon Box") - c.top) < 0.01f; }, 2);
  }
}

TEST(HatBoxes, HerOwnStirsWhereAllElseIsInOrderOnTopOfIt) {
  const std::vector<Move> twoTowers{Onto("Middle Sun", 1), Onto("Left Sun", 1), Onto("Right Waves", 0),
                                    Onto("Left Waves", 0), Onto("Right Sun", 1)};
  const std::vector<Move> twoRows{Onto("Right Waves", 1), Onto("Middle Sun", 1), Onto("Left Waves", 0),
                                  Onto("Right Sun", 1),   Onto("Left Waves", 2), Onto("Right Sun", 2)};
  for (const std::vector<Move>& moves : {twoTowers, twoRows}) {
    LevelPlayer player("Hat Boxes");
    for (const Move& move : moves) move(player);
    const auto lean = [&](const char* box) { return ShorterTurn(0, player.Thing(box).Rotation()); };
    player.Until("it does", [&] { return lean("Moon Box") > 1; }, 3);
    for (const char* box : {"Middle Sun", "Right Sun", "Left Waves"}) EXPECT_NEAR(lean(box), 0, 0.1f) << box;
  }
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
