#include "engine/animation/Animator.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/levels/eggs/SpunEgg.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/storage/DraggableLidObject.h"
#include "tests/levels/Thoughts.h"

namespace {

constexpr Vec2 kSprigCup{2.9f, -1.4f}, kWaveCup{5.2f, -1.4f}, kFishCup{7.5f, -1.4f}, kLeft{-7.4f, -1.8f},
    kMiddle{-5.4f, -1.8f}, kRight{-3.4f, -1.8f}, kLid{-5.4f, -2};

const LevelSolution s_solution{
    "Eggs",
    "Containables_0",
    {Put("Boiled Egg 1", kSprigCup), Put("Boiled Egg 3", kFishCup), Put("Raw Egg 1", kMiddle), Put("Raw Egg 2", kLeft),
     Put("Raw Egg 3", kRight), Put("Boiled Egg 2", kWaveCup), Put("Lid", kLid)},
    true};

struct Eggs : testing::Test, LevelPlayer {
  Eggs() : LevelPlayer("Eggs") {}
  ContainableObject& Egg(const std::string& name) { return *Thing(name).Get<ContainableObject>(); }
  float Swing(const std::string& name) {  // over some seconds
    float widest = 0;
    for (int i = 0; i < 240; ++i, Frames()) widest = std::max(widest, std::abs(ShorterTurn(0, Thing(name).Rotation())));
    return widest;
  }
};

TEST_F(Eggs, RawOnesRockWhereTheyDontBelong) {
  Put("Raw Egg 1", kSprigCup);
  Put("Boiled Egg 1", kLeft);
  EXPECT_TRUE(Egg("Raw Egg 1").InContainer() && Egg("Boiled Egg 1").InContainer());
  EXPECT_GT(Swing("Raw Egg 1"), 10);
  EXPECT_LT(Swing("Boiled Egg 1"), 5);
  Put("Raw Egg 1", kRight);
  EXPECT_LT(Swing("Raw Egg 1"), 0.1f);
  Put("Raw Egg 2", {0.8f, -1});
  Wait(1);
  EXPECT_GT(Swing("Raw Egg 2"), 10);
  EXPECT_NEAR(At("Raw Egg 2").y, -2.75f, 0.05f) << "on the worktop";
}

TEST_F(Eggs, BoiledOnesSpinForLong) {
  for (const char* egg : {"Boiled Egg 1", "Boiled Egg 2", "Boiled Egg 3", "Raw Egg 1", "Raw Egg 2", "Raw Egg 3"}) {
    const SpunEgg& spun = *Thing(egg).Get<SpunEgg>();
    Click(At(egg));
    Until("it is spun", [&] { return spun.IsSpinning(); }, 1);
    Wait(2);
    EXPECT_EQ(spun.IsSpinning(), std::string(egg).starts_with("Boiled")) << egg;
    EXPECT_EQ(Swing(egg) < 5, std::string(egg).starts_with("Boiled")) << egg;
  }
}

TEST_F(Eggs, HotOnesHopWhereTheyDontBelong) {
  const Answers& egg = *Thing("Boiled Egg 1").Get<Answers>();
  Put("Boiled Egg 1", kLeft);
  Until("it hops", [&] { return egg.IsMoving(); }, 3);
  Put("Boiled Egg 1", kSprigCup);
  for (int i = 0; i < 10; ++i, Wait(0.5f)) EXPECT_FALSE(egg.IsMoving()) << "it belongs there";
}

TEST_F(Eggs, AreNotTakenThroughTheLid) {
  Put("Raw Egg 2", kMiddle);
  Put("Lid", kLid);
  EXPECT_FALSE(Egg("Raw Egg 2").Selectable());
  for (Vec2 at : {Vec2{-5.4f, -1.5f}, {-5.4f, -2.9f}, {-5.4f, -3.2f}}) {
    Put("Lid", kLid);
    Click(at);
    Wait(0.5f);
    EXPECT_TRUE(Egg("Raw Egg 2").InContainer()) << at.y;
  }
  Try("Raw Egg 1", kLeft);
  EXPECT_FALSE(Egg("Raw Egg 1").InContainer()) << "nor put through it";
}

TEST_F(Eggs, TheLidHopsOnceOnlyThatIsLeft) {
  for (std::size_t i = 0; i + 1 < s_solution.moves.size(); ++i) s_solution.moves[i](*this);
  Until("it hops", [&] { return Thing("Lid").Get<Animator>()->CurrentState().name == "Beckon"; });
}

TEST_F(Eggs, StayInTheCartonWhenAnotherOneJoinsThem) {
  Put("Raw Egg 1", kSprigCup);
  Put("Boiled Egg 1", kLeft);
  Put("Raw Egg 1", kLeft);
  Wait(1);
  for (const char* egg : {"Raw Egg 1", "Boiled Egg 1"})
    EXPECT_TRUE(Egg(egg).InContainer() && At(egg).x < -3) << egg << " stands behind a cup";
}

TEST_F(Eggs, ChangePlacesWithWhatLiesInAFullCup) {
  Put("Boiled Egg 1", kSprigCup);
  Put("Raw Egg 1", kWaveCup);
  Put("Raw Egg 1", kSprigCup);
  Wait(0.5f);
  EXPECT_EQ(Egg("Raw Egg 1").Container()->object().name, "Sprig Cup");
  ASSERT_TRUE(Egg("Boiled Egg 1").InContainer());
  EXPECT_EQ(Egg("Boiled Egg 1").Container()->object().name, "Wave Cup");
  const Vec2 shelf = At("Boiled Egg 2");
  Put("Boiled Egg 2", kSprigCup);
  Wait(1);
  EXPECT_TRUE(Egg("Boiled Egg 2").InContainer());
  EXPECT_FALSE(Egg("Raw Egg 1").InContainer());
  EXPECT_LT(Length(At("Raw Egg 1") - shelf), 0.2f) << "where the other one was taken";
  Put("Raw Egg 1", kMiddle);
  EXPECT_TRUE(Egg("Raw Egg 1").InContainer());
}

TEST_F(Eggs, AreTakenInFrontOfTheCatHoweverTheyGotThere) {
  const auto isTaken = [&](const std::string& egg) {
    Point(At(egg) + Vec2{0, 0.3f});
    Press();
    const bool isHeld = Egg(egg).isBeingHeld;
    Release();
    Wait(1);
    return isHeld;
  };
  Put("Boiled Egg 1", kSprigCup);
  Put("Boiled Egg 2", {0, -1.7f});
  Wait(1);
  EXPECT_TRUE(isTaken("Boiled Egg 2"));
  const SortingLayer laidByHand = Egg("Boiled Egg 2").renderer->sortingLayer;
  Put("Boiled Egg 2", kSprigCup);
  Wait(1);
  ASSERT_NEAR(At("Boiled Egg 1").x, 0, 0.5f) << "they change places";
  EXPECT_EQ(Egg("Boiled Egg 1").renderer->sortingLayer, laidByHand);
  EXPECT_TRUE(isTaken("Boiled Egg 1"));
}

TEST_F(Eggs, TheLidHopsAndSlidesOffAnEggThatDoesntBelongThere) {
  const Vec2 shelf = At("Lid");
  Put("Boiled Egg 1", kMiddle);
  Put("Lid", kLid);
  Until("it is pushed off", [&] { return Thing("Lid").Get<DraggableLidObject>()->IsOpen(); }, 2);
  EXPECT_TRUE(Thing("Boiled Egg 1").Get<Answers>()->IsMoving()) << "here is who has done it";
  Wait(1);
  EXPECT_LT(Length(At("Lid") - shelf), 0.2f);
  EXPECT_TRUE(Egg("Boiled Egg 1").Selectable());
  Put("Boiled Egg 1", kSprigCup);
  Put("Raw Egg 1", kMiddle);
  Put("Lid", kLid);
  EXPECT_LT(Swing("Lid"), 0.1f);
  EXPECT_LT(Length(At("Lid") - kLid), 0.5f) << "it stays on what belongs there";
}

TEST_F(Eggs, MakeTheCatThinkOfBreakfastWhereTheyDontBelong) {
  const std::pair<std::string, Vec2> wrong[] = {{"Raw Egg 1", kSprigCup}, {"Boiled Egg 1", kMiddle}};
  for (const auto& [egg, place] : wrong) {
    Put(egg, place);
    const SceneObject& thought = Thing(egg == "Raw Egg 1" ? "Thought of a Runny One" : "Thought");
    Until("the cat thinks", [&] { return thought.Child("Bubble")->LocalScale().y > 0.5f; });
    Put(egg, egg == "Raw Egg 1" ? kLeft : kWaveCup);
    for (int i = 0; i < 20; ++i, Wait(0.5f)) EXPECT_FALSE(SomebodyThinks(*this)) << "it belongs there";
  }
}

TEST_F(Eggs, AreMissingTheirLid) {
  const float low = At("Lid").y;
  for (std::size_t i = 0; i + 1 < s_solution.moves.size(); ++i) {
    EXPECT_NEAR(At("Lid").y, low, 0.01f);
    s_solution.moves[i](*this);
  }
  Until("the lid hops where it lies", [&] { return At("Lid").y > low + 0.1f; }, 2);
  s_solution.moves.back()(*this);
  Until("it is on", [&] { return Solution() == s_solution.id; }, 2);
}

TEST_F(Eggs, TravelInTheirCups) {
  Put("Boiled Egg 1", kWaveCup);
  Point({5.2f, -2.9f});
  Press();
  Point({0.5f, 3});
  Release();
  Wait(2);
  EXPECT_NEAR(At("Wave Cup").y, 1.65f, 0.05f) << "it lands on the shelf";
  EXPECT_NEAR(At("Boiled Egg 1").x, At("Wave Cup").x, 0.01f);
  Put("Boiled Egg 1", kSprigCup);
  EXPECT_EQ(Egg("Boiled Egg 1").Container()->object().name, "Sprig Cup");
}

TEST_F(Eggs, SlideBackFromTheClosedLid) {
  Put("Lid", kLid);
  for (Vec2 at : {Vec2{-5.4f, -1.5f}, {-4.2f, -2.6f}, {-6.6f, 0}}) {
    const Vec2 shelf = At("Raw Egg 1");
    Try("Raw Egg 1", at);
    Wait(1);
    EXPECT_LT(Length(At("Raw Egg 1") - shelf), 0.2f) << "from " << at.x;
  }
  Put("Boiled Egg 1", kSprigCup);
  Try("Boiled Egg 1", kLid);
  Wait(1);
  ASSERT_TRUE(Egg("Boiled Egg 1").InContainer()) << "back into its cup";
  Try("Lid", {-5.1f, 2});
  Put("Raw Egg 1", kMiddle);
  EXPECT_TRUE(Egg("Raw Egg 1").InContainer());
}

TEST_F(Eggs, NoneIsLostBehindAnother) {
  const Vec2 first = At("Boiled Egg 1"), second = At("Raw Egg 1");
  Put("Boiled Egg 1", second);
  Wait(1.5f);
  EXPECT_LT(Length(At("Raw Egg 1") - first), 0.3f) << "they change places";
  Put("Wave Cup", second);
  Wait(2);
  EXPECT_TRUE(Egg("Boiled Egg 1").InContainer()) << "and a cup takes it in";
}

TEST_F(Eggs, NoneStandsInFrontOfTheFullCarton) {
  Put("Raw Egg 1", kLeft);
  Put("Raw Egg 2", kMiddle);
  Put("Raw Egg 3", kRight);
  for (const auto& [egg, between] : {std::pair{"Boiled Egg 1", -6.35f}, {"Boiled Egg 2", -4.45f}}) {
    Put(egg, {between, -1.8f});
    EXPECT_TRUE(Egg(egg).InContainer()) << "it changes places with the nearest";
  }
}

TEST_F(Eggs, TheLidHidesNothing) {
  const Vec2 shelf = At("Lid");
  for (Vec2 at : {Vec2{5.2f, -2}, {4, 2}, {-0.1f, -1.3f}, {4, 4}}) {
    Try("Lid", at);
    Wait(1);
    EXPECT_LT(Length(At("Lid") - shelf), 0.1f) << "from " << at.x << ", " << at.y;
  }
  Put("Lid", kLid);
  EXPECT_TRUE(Loose("Lid").Placed());
  Put("Raw Egg 1", shelf);
  Try("Lid", {5.2f, -2});
  Wait(1);
  EXPECT_TRUE(Egg("Raw Egg 1").Selectable()) << "the lid lies behind what has taken its place";
}

}  // namespace
