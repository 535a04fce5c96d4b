#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/audio/SoundFX.h"
#include "game/levels/nutshells/Nut.h"
#include "game/mechanics/falling/BreakableObject.h"
#include "tests/levels/DrawnAt.h"
#include "tests/levels/Thoughts.h"

namespace {

// And what was in it has come to rest.
Move Drop(std::string nut, Vec2 from) {
  return [=](LevelPlayer& player) {
    player.Put(nut, from);
    player.Wait(2.5f);
  };
}

constexpr Vec2 kOpening{-6.1f, -0.5f};

bool HasTheBall(LevelPlayer& player) { return player.Thing("Cat with Ball").IsActive(); }
void CatchIt(LevelPlayer& player) {
  player.Until("the cat has the ball", [&] { return HasTheBall(player); }, 4);
}

const LevelSolution s_allOpen{
    "Nutshells",
    "GenericLevelObjects_0",
    {Drop("Coconut", {-1.2f, 0}), Drop("Walnut", {0.6f, 1.7f}), Drop("Hazelnut", {0.5f, 3.9f}),
     Put("Ball", {2.9f, 2.5f}), CatchIt, Put("Hazelnut's Upper Half", kOpening), Put("Walnut's Upper Half", kOpening),
     Put("Coconut's Upper Half", kOpening)}};

const LevelStep s_open{"Nutshells", "open", s_allOpen.Until(5)};

struct Nutshells : testing::Test, LevelPlayer {
  Nutshells() : LevelPlayer("Nutshells") {}
  bool Breaks(const char* nut, Vec2 from) {
    Drop(nut, from)(*this);
    return Thing(nut).Get<BreakableObject>()->IsBroken();
  }
};

TEST_F(Nutshells, BreakFromTheHeightThatTheirTileShows) {
  constexpr float coconut = -0.5f, walnut = 1.7f, hazelnut = 3.8f;
  EXPECT_FALSE(Breaks("Coconut", {-1.2f, -1}));
  EXPECT_TRUE(Breaks("Coconut", {-2, coconut}));
  EXPECT_LT(std::abs(At("Walnut").x), 1.5f) << "the next one leaps into the middle";
  EXPECT_FALSE(Breaks("Walnut", {0.6f, coconut}));
  EXPECT_TRUE(Breaks("Walnut", {-0.6f, walnut}));
  EXPECT_FALSE(Breaks("Hazelnut", {0.6f, walnut}));
  EXPECT_TRUE(Breaks("Hazelnut", {-0.6f, hazelnut}));
}

TEST_F(Nutshells, ShowHowNearlyTheyBroke) {
  Breaks("Coconut", {-2, 0});
  float last = 0;
  for (float height : {-1.8f, -1.0f, -0.3f}) {
    ASSERT_FALSE(Breaks("Walnut", {0.6f, height}));
    const SceneObject& crack = *Thing("Walnut").Child("Crack");
    EXPECT_TRUE(crack.IsActive());
    EXPECT_GT(crack.LocalScale().x, last) << height;
    last = crack.LocalScale().x;
  }
}

TEST_F(Nutshells, SoundCrackedOnlyAsTheyCrack) {
  Nut& nut = *Thing("Coconut").Get<Nut>();
  nut.crackedSprites.resize(3, nut.crackedSprites[0]);
  nut.crackSoundFx = std::make_shared<AudioClip>("crack", std::vector<float>(4800));
  nut.Init();
  auto isHeard = [&](float height) {
    Drag("Coconut", At("Coconut") + Vec2{0, height});
    bool heard = false;
    for (int i = 0; i < 90; ++i) {
      Frames(1);
      for (const SceneObject* sound : SoundFX::Instance()->object().Children()) heard |= sound->name == "crack";
    }
    EXPECT_EQ(nut.breakIndex, 2);
    return heard;
  };
  EXPECT_TRUE(isHeard(3.5f));
  EXPECT_FALSE(isHeard(0.3f)) << "it was put down softly";
}

TEST_F(Nutshells, TheNutcrackerIsNoMatchForThem) {
  const Vec2 hook = At("Nutcracker");
  Click(hook);
  Wait(1);
  EXPECT_LT(Length(At("Nutcracker") - At("Coconut")), 4);
  Wait(3);
  EXPECT_LT(Length(At("Nutcracker") - hook), 0.1f);
  EXPECT_FALSE(Thing("Coconut").Get<BreakableObject>()->IsBroken());
  Click(hook);
  Until("the cat thinks of a better way", [&] { return SomebodyThinks(*this); });
}

TEST_F(Nutshells, TheNutcrackerComesAlongWithTheHandAndBitesInFrontOfTheNut) {
  s_allOpen.moves[0](*this);
  Point(At("Nutcracker"));
  Press();
  for (const Vec2 place : {Vec2{-5, 3}, Vec2{-2, 2}}) {
    Point(place);
    Frames(2);
    EXPECT_LT(Length(At("Nutcracker") - place), 0.5f);
  }
  Release();
  Wait(1);
  EXPECT_LT(Length(At("Nutcracker") - At("Walnut")), 2.5f);
  EXPECT_GT(DrawnAt(Thing("Nutcracker")), DrawnAt(Thing("Walnut")));
}

TEST_F(Nutshells, TheBallMayLieInAnOpenHalfAndBeTakenOutAgain) {
  for (int i = 0; i < 3; ++i) s_allOpen.moves[i](*this);
  Put("Ball", {-4.7f, 1});
  Wait(4);
  const auto& ball = *Thing("Ball").Get<SpriteRenderer>();
  const auto& shell = *Thing("Coconut's Lower Half").Get<SpriteRenderer>();
  EXPECT_EQ(ball.sortingLayer, shell.sortingLayer);
  EXPECT_LT(ball.sortingOrder, shell.sortingOrder);
  EXPECT_GT(At("Ball").y, -1.5f);
  s_allOpen.moves[3](*this);
  CatchIt(*this);
}

TEST_F(Nutshells, TheCatCatchesWhatBouncesUpToIt) {
  for (int i = 0; i < 3; ++i) s_allOpen.moves[i](*this);
  Put("Ball", {-2, 2});
  Wait(4);
  EXPECT_FALSE(HasTheBall(*this)) << "too far away";
  Put("Ball", {5, 1});
  CatchIt(*this);
}

TEST_F(Nutshells, TheSmallestOpenOneAsksToBeShutOnceTheCatHasTheBall) {
  const auto isMoving = [this](const char* half) { return Thing(half).Get<Answers>()->IsMoving(); };
  for (int i = 0; i < 3; ++i) s_allOpen.moves[i](*this);
  for (const char* top : {"Coconut's Upper Half", "Walnut's Upper Half", "Hazelnut's Upper Half"}) {
    Click(At(top));
    EXPECT_TRUE(isMoving(top)) << "out of its turn it answers, too";
    Wait(1.5f);
    EXPECT_FALSE(isMoving(top));
  }
  for (int i : {3, 4}) s_allOpen.moves[i](*this);
  Until("it lifts itself", [&] { return isMoving("Hazelnut's Upper Half"); }, 1.5f);
  EXPECT_TRUE(isMoving("Coconut's Lower Half")) << "in which all lie";
  EXPECT_FALSE(isMoving("Walnut's Upper Half"));
  s_allOpen.moves[5](*this);
  Until("then the next", [&] { return isMoving("Walnut's Upper Half"); }, 2);
}

TEST_F(Nutshells, AreShutFromTheSmallestToTheLargest) {
  for (int i = 0; i < 3; ++i) s_allOpen.moves[i](*this);
  EXPECT_FALSE(Loose("Hazelnut's Upper Half").Interactable()) << "first the ball";
  for (int i : {3, 4}) s_allOpen.moves[i](*this);
  const Vec2 lay = At("Walnut's Upper Half");
  Try("Walnut's Upper Half", kOpening);
  Until("it goes back, as a smaller one is open", [&] { return Length(At("Walnut's Upper Half") - lay) < 0.1f; }, 1);
  EXPECT_FALSE(Loose("Coconut's Upper Half").Interactable()) << "below the walnut's";
  for (std::size_t i = 5; i < s_allOpen.moves.size(); ++i) s_allOpen.moves[i](*this);
  for (const std::string nut : {"Hazelnut", "Walnut", "Coconut"})
    EXPECT_LT(Length(At(nut + "'s Upper Half") - At(nut + "'s Lower Half")), 0.05f) << nut;
  Until("all are", [&] { return Solution() == s_allOpen.id; }, 1);
}

}  // namespace
