#include <random>

#include "engine/physics/Collider.h"
#include "game/behaviours/motion/Shake.h"
#include "game/flow/LevelInterface.h"
#include "game/mechanics/storage/CupboardCompartment.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Shut() { return Put("Door", {-6, 1.7f}); }

const LevelSolution s_solution{
    "Tea Cupboard",
    "Draggables_0",
    {Put("Plum Cup", {-4.2f, 2.7f}), Put("Teapot", {-0.4f, 0.3f}), Put("Milk Jug", {-3.6f, 0.2f}),
     Put("Sugar Bowl", {0.9f, 2.7f}), Put("Denim Cup", {-2.5f, 2.7f}), Shut()}};

const char* const kThings[] = {"Teapot", "Sugar Bowl", "Milk Jug", "Plum Cup", "Rose Cup", "Denim Cup"};

CupboardCompartment& Inside(LevelPlayer& player) {
  return *player.Level()->LevelTransform()->GetInChildren<CupboardCompartment>();
}

TEST(TeaCupboard, TheDoorStaysOpenWhileAnythingLooksOut) {
  LevelPlayer player("Tea Cupboard");
  player.Put("Teapot", {-2, 0.3f});  // in the middle
  player.Put("Plum Cup", {-4.2f, 2.7f});
  player.Put("Milk Jug", {-4.95f, 0.2f});
  for (const Move& move : {Tap("Door"), Shut()}) {
    move(player);
    player.Wait(2);
    EXPECT_TRUE(Inside(player).Open());
    EXPECT_NEAR(player.At("Door").x, 5.02f, 0.01f);
  }
  player.Put("Teapot", {-0.4f, 0.3f});  // to the wall
  player.Put("Milk Jug", {-3.6f, 0.2f});
  player.Tap("Door");
  player.Wait(1);
  EXPECT_TRUE(Inside(player).Closed());
  EXPECT_EQ(player.Solution(), "") << "some things still stand outside";
  player.Tap("Door");
  player.Wait(1);
  player.Put("Denim Cup", {-2.5f, 2.7f});
  player.Put("Sugar Bowl", {0.9f, 2.7f});
  player.Tap("Door");
  player.Wait(1);
  EXPECT_EQ(player.Solution(), "Draggables_0");
  player.Until("the water boils", [&] { return player.Thing("Kettle").Get<Shake>()->IsShaking(); }, 1);
}

TEST(TeaCupboard, ThingsMakeRoomAndNeverStandOnEachOther) {
  LevelPlayer player("Tea Cupboard");
  std::minstd_rand random(1);
  for (int i = 0; i < 60; ++i) {
    const char* thing = kThings[random() % std::size(kThings)];
    player.Put(thing, {static_cast<float>(random() % 70) * 0.1f - 5.4f, random() % 2 ? 2.8f : 0.2f});
    player.Wait(6);  // until they have settled
    for (const char* name : kThings) {
      const float foot = player.Loose(name).collider->WorldBounds().Min().y;
      const bool isInside = player.At(name).x > -5.1f && foot > -2;
      EXPECT_TRUE(!isInside || std::abs(foot - 1.85f) < 0.05f || std::abs(foot + 1) < 0.05f)
          << i << ": after " << thing << ", " << name << " hangs at " << foot;
    }
  }
}

}  // namespace
