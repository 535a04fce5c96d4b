#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/objects/DragObject.h"
#include "tests/levels/Thoughts.h"

namespace {

constexpr Vec2 kToTheChin = {-1.45f, -0.2f}, kToTheToes = {-1.45f, -2.5f};  // of the quilt's middle
constexpr Vec2 kOverFeet = {-1.45f, -3.65f}, kOverShoulders = {-1.45f, 0.9f}, kFreePlace = {-0.42f, 2.9f};

void LieDown(LevelPlayer& player) {
  player.Until("one place glows", [&] { return player.Thing("Hollow").Get<SpriteRenderer>()->color.a > 0.8f; }, 5);
  player.Tap("Hollow");
}

const LevelSolution s_overFeet{
    "Thank You", "Draggables_0", {Put("Quilt", kToTheChin), Put("Cat", kOverFeet), LieDown}, 1, 3};
TEST(ThankYou, HoweverTheQuiltIsPulledItIsTooShort) {
  LevelPlayer player("Thank You");
  for (const Vec2 to : {kToTheChin, kToTheToes}) {
    player.Put("Quilt", to);
    player.Wait(1);
    player.Click(player.At("Hollow"));
    player.Wait(0.5f);
    EXPECT_FALSE(player.Thing("Hand").IsActive()) << "nobody sleeps yet";
  }
  player.Put("Cat", kOverFeet);
  player.Wait(1);
  player.Click(player.At("Hollow"));
  player.Wait(0.5f);
  EXPECT_FALSE(player.Thing("Hand").IsActive()) << "the feet were warm already";
}

TEST(ThankYou, TheCatMayAsWellWarmTheirShoulders) {
  for (const float x : {-5.0f, kOverShoulders.x, 3.0f}) {
    LevelPlayer player("Thank You");
    player.Put("Quilt", kToTheToes);
    player.Put("Cat", {x, kOverShoulders.y});
    LieDown(player);
    player.Until("it is solved", [&] { return player.Solution() == "Draggables_0"; }, 5);
  }
}

// Many try that first.
TEST(ThankYou, InTheFreePlaceTheCatIsOneMoreWithColdFeet) {
  LevelPlayer player("Thank You");
  player.Drag(player.At("Her Head"), kFreePlace);  // whoever takes her by her middle puts her higher
  player.Until("somebody is still cold", [&] { return SomebodyThinks(player); }, 20);
  for (const Vec2 to : {kToTheToes, kToTheChin}) {
    player.Put("Quilt", to);
    player.Wait(3);
    EXPECT_TRUE(player.Thing("Cat").IsIn(player.Thing("Free Place"))) << "so she is drawn under the quilt";
    EXPECT_LT(player.Thing("Hollow").Get<SpriteRenderer>()->color.a, 0.1f);
  }
  player.Drag(player.At("Her Head"), kOverFeet + player.At("Her Head") - player.At("Cat"));
  player.Wait(1);
  EXPECT_FALSE(player.Thing("Cat").IsIn(player.Thing("Free Place")));
  LieDown(player);
  player.Until("it is solved", [&] { return player.Solution() != ""; }, 5);
}

TEST(ThankYou, SockAndRugAnswerTheHand) {
  LevelPlayer player("Thank You");
  const auto answers = [&](const char* thing) {
    player.Click(player.At(thing));
    return player.Thing(thing).Get<Answers>()->IsMoving();
  };
  EXPECT_TRUE(answers("Sock"));
  player.Put("Cat", kFreePlace);
  EXPECT_TRUE(answers("Rug"));
}

}  // namespace
