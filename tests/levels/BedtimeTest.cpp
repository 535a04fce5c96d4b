#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/storage/SwingLidObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const LevelSolution s_lightInTheHall{
    "Bedtime",
    "GenericLevelObjects_0",
    {Tap("Sewing Room"), Tap("Nursery"), Tap("Kitchen"), Tap("Parlour"), Tap("Study"), Tap("Hall"), Tap("Front")},
    1,
    1.5f};

std::string Mood(LevelPlayer& player) {
  std::string shown;
  for (const char* mood : {"Plays", "Sits Up", "Sleeps"})
    if (player.Thing("Nursery").Child(mood)->IsActive()) shown += mood;
  return shown;
}

TEST(Bedtime, TheLittleOneWantsLightAtItsDoorAndNoNoise) {
  LevelPlayer player("Bedtime");
  EXPECT_EQ(Mood(player), "Plays");
  for (const char* lamp : {"Hall", "Sewing Room", "Kitchen", "Parlour"}) player.Tap(lamp);
  EXPECT_EQ(Mood(player), "Plays") << "by its own lamp";
  player.Tap("Nursery");
  EXPECT_EQ(Mood(player), "Sits Up") << "the clock ticks in the study";
  player.Tap("Study");
  EXPECT_EQ(Mood(player), "Sleeps");
  player.Tap("Hall");
  EXPECT_EQ(Mood(player), "Sits Up") << "in the dark";
}

TEST(Bedtime, TheLittleOneThinksOfWhatKeepsItAwake) {
  LevelPlayer player("Bedtime");
  auto thinksOf = [&](const std::string& picture) {
    player.Until("it thinks", [&] { return player.Thing("Bubble").LocalScale().x > 0.9f; }, 2.5f);
    EXPECT_EQ(player.Thing("Wish").Get<SpriteRenderer>()->sprite->name, picture);
  };
  player.Tap("Nursery");
  thinksOf("eyes_under_bed");
  player.Tap("Hall");
  player.Wait(1);
  thinksOf("minds_noise");
}

TEST(Bedtime, TheCatThinksOfALittleOneAsleepAsLongAsThatPlays) {
  LevelPlayer player("Bedtime");
  auto waitForCat = [&](float seconds) {
    const SceneObject& bubble = *player.Thing("Wants It Asleep").Child("Bubble");
    player.Until("the cat thinks", [&] { return bubble.LocalScale().x > 0.9f; }, seconds);
    player.Until("and has thought", [&] { return bubble.LocalScale().x < 0.1f; }, 5);
  };
  player.Click(player.At("Front"));
  waitForCat(1);
  for (const char* lamp : {"Sewing Room", "Kitchen", "Parlour", "Study", "Hall"}) player.Tap(lamp);
  waitForCat(6);
}

TEST(Bedtime, TheHouseStaysOpenAsLongAsItIsAwake) {
  LevelPlayer player("Bedtime");
  const auto& front = *player.Thing("Front").Get<SwingLidObject>();
  auto pushFront = [&] {
    player.Click(player.At("Front"));
    player.Wait(0.5f);
  };
  pushFront();
  for (const char* lamp : {"Hall", "Sewing Room", "Kitchen", "Parlour", "Study", "Nursery", "Study"}) player.Tap(lamp);
  pushFront();
  EXPECT_TRUE(front.IsOpen()) << "somebody has lit the study again";
  player.Tap("Study");
  pushFront();
  EXPECT_FALSE(front.IsOpen());
  EXPECT_EQ(player.Solution(), s_lightInTheHall.id);
}

}  // namespace
