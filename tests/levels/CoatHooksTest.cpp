#include "game/behaviours/followers/TrackObject.h"
#include "game/interludes/cat/CatGrab.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 High(int hook) { return {2.2f * hook - 6.7f, 3.4f}; }
constexpr Vec2 Low(int hook) { return {2.2f * hook + 0.6f, 0.9f}; }

// Again, if the hand has only met the paw.
Move Hang(std::string thing, Vec2 hook) {
  return [=](LevelPlayer& player) {
    for (int tries = 0; tries < 3 && std::abs(player.At(thing).x - hook.x) > 0.5f; ++tries) player.Put(thing, hook);
  };
}

const LevelSolution s_solution{"Coat Hooks",
                               "Draggables_0",
                               {Hang("Mittens", Low(2)), Hang("Scarf", High(1)), Hang("Bobble Hat", Low(0)),
                                Hang("Umbrella", High(0)), Hang("Rain Hat", Low(1)), Hang("Satchel", High(2))}};

struct CoatHooks : testing::Test, LevelPlayer {
  CoatHooks() : LevelPlayer("Coat Hooks") {}
  const CatGrab& paw = *Thing("Paw").Get<CatGrab>();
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
  Put("Mittens", Low(2));
  AwaitTug(1);
  Put(pulled, High(1));
  Wait(1);
  EXPECT_TRUE(Loose(pulled).Placed());
}

}  // namespace
