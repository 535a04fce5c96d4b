#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kTable = -3.1f;

const LevelSolution s_cat{
    "Candles", "Good Night", {Put("Honey Candle", {5.9f, kTable}), Put("Tomato Candle", {8.2f, kTable})}};
const LevelSolution s_mouse{"Candles",
                            "Long Evening",
                            {Put("Tomato Candle", {-5.6f, kTable}), Put("Honey Candle", {-6.9f, kTable}),
                             Put("Lagoon Candle", {-8.2f, kTable})}};

TEST(Candles, AShadowFallsAwayFromTheFlameAndGrowsAsItComesNear) {
  LevelPlayer player("Candles");
  const SceneObject& mouse = *player.Thing("Shadows of the Mouse").Child("First");
  const float there = player.At("Mouse").x, before = mouse.LocalScale().x;
  EXPECT_LT(mouse.Position().x, there) << "the flame stands to the right";
  player.Put("Tomato Candle", {-5.5f, kTable});
  EXPECT_GT(mouse.Position().x, there);
  EXPECT_GT(mouse.LocalScale().x, before);
  player.Put("Tomato Candle", {8, kTable});
  EXPECT_LT(mouse.Position().x, there);
  EXPECT_LT(mouse.LocalScale().x, before);
}

std::string Pose(LevelPlayer& player, const char* who) {
  player.Wait(0.3f);
  for (const char* pose : {"Sits", "Is Hungry", "Looks Up", "Is Uneasy", "Sits Up", "Yawns", "Looms"})
    if (const SceneObject* shown = player.Thing(who).Child(pose); shown && shown->IsActive()) return pose;
  return "";
}

TEST(Candles, TheOneWithMoreFlamesBehindHopesAndTheOtherSeesTheirShadow) {
  LevelPlayer player("Candles");
  EXPECT_EQ(Pose(player, "Cat"), "Sits");
  EXPECT_EQ(Pose(player, "In Bed"), "Sits Up");
  player.Put("Honey Candle", {-5.6f, kTable});
  EXPECT_EQ(Pose(player, "Cat"), "Looks Up");
  EXPECT_NE(Pose(player, "In Bed"), "Looms") << "one behind each";
  player.Put("Tomato Candle", {-7, kTable});
  EXPECT_EQ(Pose(player, "Cat"), "Is Uneasy");
  EXPECT_EQ(Pose(player, "In Bed"), "Looms");
  player.Put("Tomato Candle", {5.9f, kTable});
  EXPECT_EQ(Pose(player, "Cat"), "Is Hungry");
  EXPECT_EQ(Pose(player, "In Bed"), "Yawns");
  EXPECT_EQ(player.Solution(), "");
}

TEST(Candles, TheMouseSleepsInTheDarkUntilAFlameIsBack) {
  LevelPlayer player("Candles");
  const SceneObject& asleep = *player.Thing("In Bed").Child("Nods Off");
  for (const char* candle : {"Tomato Candle", "Honey Candle", "Lagoon Candle"}) {
    EXPECT_FALSE(asleep.IsActive()) << candle << " still burns";
    player.Click(player.Thing(candle).Child("Flame")->Position().xy() + Vec2{0, 0.4f});
  }
  player.Until("it sleeps", [&] { return asleep.IsActive(); }, 0.2f);
  const SceneObject& ember = *player.Thing("Tomato Candle").Child("Ember");
  EXPECT_TRUE(ember.IsActive());
  player.Until("it is awake", [&] { return !asleep.IsActive(); }, 2);
  EXPECT_FALSE(ember.IsActive()) << "it is a flame again";
}

TEST(Candles, EveryPlaceBehindSomebodyWillDo) {
  for (const auto& [side, id] : {std::pair{-1.0f, "Long Evening"}, {1.0f, "Good Night"}}) {
    LevelPlayer player("Candles");
    for (const char* candle : {"Tomato Candle", "Honey Candle", "Lagoon Candle"})  // one before the other, from above
      if (player.At(candle).x * side < 5) player.Put(candle, {side * 5.6f, kTable + 3});
    EXPECT_EQ(player.Solution(), id);
  }
}

TEST(Candles, BeforeTheCatAreFarEnoughFromTheBed) {
  LevelPlayer player("Candles");
  player.Put("Honey Candle", {5.9f, kTable});
  EXPECT_EQ(player.Solution(), "");
  player.Put("Tomato Candle", {2.9f, kTable});
  EXPECT_EQ(player.Solution(), "Good Night");
}

TEST(Candles, TheMouseThinksOfWhatIsMissing) {
  LevelPlayer player("Candles");
  const SceneObject& bubble = player.Thing("Bubble");
  auto thought = [&] {
    player.Until("it thinks", [&] { return bubble.LocalScale().x > 0.9f; });
    return bubble.Child("Wish")->Get<SpriteRenderer>()->sprite->name;
  };
  player.Wait(4);
  EXPECT_EQ(bubble.LocalScale().x, 0) << "nobody has moved anything";
  player.Put("Honey Candle", {5.9f, kTable});
  EXPECT_EQ(thought(), "wish_dark");
  player.Put("Honey Candle", {-5.6f, kTable});
  EXPECT_EQ(thought(), "wish_giant") << "one behind each";
  player.Put("Tomato Candle", {-7, kTable});
  EXPECT_EQ(thought(), "wish_giant");
  EXPECT_TRUE(player.Loose("Lagoon Candle").isMisfit) << "the last one";
  player.Put("Lagoon Candle", {-2.6f, kTable});
  EXPECT_TRUE(player.Loose("Lagoon Candle").isMisfit) << "beside the bed, but not behind it";
  player.Put("Honey Candle", {-1.5f, kTable});
  EXPECT_FALSE(player.Loose("Lagoon Candle").isMisfit);
}

TEST(Candles, StandBesideWhatTheyWouldHide) {
  LevelPlayer player("Candles");
  for (const char* shown : {"Mouse", "Cat", "Cheese", "Honey Candle"}) {
    player.Try("Tomato Candle", {player.At(shown).x, kTable});
    player.Wait(1);
    const float aside = std::abs(player.At("Tomato Candle").x - player.At(shown).x);
    EXPECT_GT(aside, 0.9f) << shown;
    EXPECT_LT(aside, 2.6f) << shown;
    EXPECT_NEAR(player.At("Tomato Candle").y, player.At("Honey Candle").y, 0.02f);
  }
}

TEST(Candles, ComeToRestAlsoWhereTheScreenLeavesNoRoomForThem) {
  LevelPlayer player("Candles");
  player.Try("Honey Candle", {-6.9f, kTable});
  player.Try("Tomato Candle", {-8.2f, kTable});
  player.Wait(2);
  for (int i = 0; i < 60; ++i, player.Frames(1)) ASSERT_FALSE(player.Loose("Tomato Candle").IsSliding());
}

}  // namespace
