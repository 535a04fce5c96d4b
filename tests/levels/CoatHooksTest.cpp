#include <random>

#include "engine/animation/Animator.h"
#include "game/behaviours/followers/TrackObject.h"
#include "game/interludes/cat/CatGrab.h"
#include "game/levels/coat_hooks/CatOnBench.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 High(int hook) { return {2.2f * hook - 6.7f, 3.4f}; }
constexpr Vec2 Low(int hook) { return {2.2f * hook + 0.6f, 0.9f}; }

// Again, if the hand has only met the paw.
Move Hang(std::string thing, Vec2 hook) {
  return [=](LevelPlayer& player) {
    for (int tries = 0; tries < 3 && std::abs(player.At(thing).x - hook.x) > 0.5f; ++tries) player.Try(thing, hook);
  };
}
const Move s_pushBench = Put("Bench", {4.2f, -2.8f});

// The short things change places with the long ones.
const LevelSolution s_solution{
    "Coat Hooks",
    "Draggables_0",
    {Hang("Scarf", High(1)), Hang("Umbrella", High(0)), Hang("Satchel", High(2)), s_pushBench}};

struct CoatHooks : testing::Test, LevelPlayer {
  CoatHooks() : LevelPlayer("Coat Hooks") {}
  const CatGrab& paw = *Thing("Paw").Get<CatGrab>();
  const CatOnBench& cat = *Thing("Cat").Get<CatOnBench>();
  std::string pulled;
  Vec2 hook;

  void AwaitTug(int attempt) {  // of what was pulled down a little
    Until("the paw", [&] { return paw.numGrabAttempts == attempt && paw.isGrabbing; });
    for (const char* thing : {"Scarf", "Umbrella", "Satchel"})
      if (Thing(thing).Get<TrackObject>()) pulled = thing;
    hook = At(pulled);
    Wait(0.5f);
    EXPECT_LT(At(pulled).y, hook.y - 0.3f) << pulled;
  }
  void HangLongThingsHigh() {
    for (int i = 0; i < 3; ++i) s_solution.moves[static_cast<std::size_t>(i)](*this);
  }
};

TEST_F(CoatHooks, WhatHangsLowIsTuggedAtAndSpringsBack) {
  AwaitTug(1);
  Wait(1.5f);
  EXPECT_LT(Length(At(pulled) - hook), 0.01f);
  EXPECT_FALSE(Loose(pulled).Placed());
  AwaitTug(2);
  Click(At("Arm") + Vec2{0, -1});  // now it listens
  Wait(0.4f);
  EXPECT_LT(Length(At(pulled) - hook), 0.1f);
}

TEST_F(CoatHooks, TheHandTakesAThingOutOfThePaw) {
  AwaitTug(1);
  Put(pulled, High(1));
  Wait(1);
  EXPECT_TRUE(Loose(pulled).Placed());
}

TEST_F(CoatHooks, OnTheBenchTheCatReachesTheHighHooks) {
  HangLongThingsHigh();
  Until("the cat", [&] { return cat.IsUp(); });
  auto& looks = *Thing("Cat").Get<Animator>();
  for (int times = 0; times < 2; ++times) {
    Until(
        "it tugs", [&] { return looks.CurrentState().name == "Tug" && looks.CurrentState().normalizedTime < 0.5f; }, 7);
    Wait(1);
  }
  EXPECT_EQ(Solution(), "");
  Put("Bench", {-1, -2.8f});  // still under one of them
  Wait(1);
  EXPECT_EQ(Solution(), "");
  Try("Scarf", Low(3));
  Until("something low, for which it gets down", [&] { return !cat.IsUp(); });
  Hang("Scarf", High(1))(*this);
  s_pushBench(*this);
  Until("the end", [&] { return !Solution().empty(); });
}

TEST_F(CoatHooks, TheBenchMayBePushedAwayFirst) {
  s_pushBench(*this);
  HangLongThingsHigh();
  Until("the end", [&] { return !Solution().empty(); });
  EXPECT_FALSE(cat.IsUp());
}

// The hand takes no heed of the paw, nor of what is still on its way.
TEST(CoatHooksInHaste, HoldOneThingEach) {
  const char* const things[] = {"Scarf", "Umbrella", "Satchel", "Bobble Hat", "Mittens", "Rain Hat"};
  for (int seed : {2, 3, 9, 10}) {
    LevelPlayer player("Coat Hooks");
    std::minstd_rand random(seed);
    for (int i = 0; i < 30 && player.Solution().empty(); ++i) {
      const char* thing = things[random() % std::size(things)];
      const int hook = static_cast<int>(random() % 7);
      player.Try(thing, hook < 3 ? High(hook) : Low(hook - 3));
      player.Wait(static_cast<float>(random() % 20) * 0.05f);
      if (i % 4 > 0) continue;
      player.Wait(2.5f);
      for (const char* a : things)
        for (const char* b : things)
          EXPECT_TRUE(a == b || Length(player.At(a) - player.At(b)) > 0.5f)
              << "seed " << seed << ", " << i << ": " << a << " and " << b << " hang at " << player.At(a).x;
    }
  }
}

}  // namespace
