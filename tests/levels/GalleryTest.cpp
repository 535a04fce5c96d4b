#include "game/levels/gallery/Frame_RotateObject.h"
#include "tests/levels/Thoughts.h"

namespace {

// Degrees against the clock, from where it hangs level.
Move Hang(std::string painting, float to) {
  return [=](LevelPlayer& player) {
    const SceneObject& nail = *player.Thing(painting).Parent();
    for (int tries = 0; tries < 4 && std::abs(ShorterTurn(nail.Rotation(), to)) > 5; ++tries)  // a stick is less exact
      player.Try(painting, nail.Position().xy() + HeadingOf(to).Turned({0, -3}));
  };
}

const LevelSolution s_along{
    "Gallery",
    "Frame_Rotateables_0",
    {Hang("Portrait", -24), Hang("Sunset", -24), Hang("Snowy Hill", -24), Hang("Apple Tree", -24)}};

TEST(Gallery, TheAppleComesAsFarAsThePaintingsHangAlongTheStairs) {
  LevelPlayer player("Gallery");
  auto rollsIn = [&](const char* painting) { return player.Thing(painting).Get<Frame_RotateObject>()->Active(); };
  Hang("Apple Tree", -12)(player);
  for (int frame = 0; frame < 400; ++frame, player.Frames())
    ASSERT_LT(Length(player.At("Apple") - player.At("Apple Tree")), 1) << "a lip holds it, however it tries";
  Hang("Apple Tree", -24)(player);
  const Ref<SceneObject> apple = &player.Thing("Apple");
  player.Until("it has rolled out", [&] { return player.At("Apple").x > player.At("Apple Tree").x + 1.3f; });
  player.Until("another one is ripe", [&] { return player.At("Apple").x < player.At("Apple Tree").x + 0.5f; });
  player.Until("that goes the same way", [&] { return player.At("Apple").x > player.At("Apple Tree").x + 1.3f; }, 6);

  Hang("Snowy Hill", -10)(player);
  player.Wait(4);
  EXPECT_FALSE(rollsIn("Snowy Hill")) << "it hangs too level";
  Hang("Snowy Hill", -28)(player);
  player.Until("a snowball", [&] { return rollsIn("Snowy Hill"); });
  player.Until("it finds no way on", [&] { return rollsIn("Apple Tree"); });
  EXPECT_FALSE(rollsIn("Snowy Hill"));

  Hang("Sunset", -24)(player);
  player.Until("the sun", [&] { return rollsIn("Sunset"); });
  EXPECT_EQ(player.Solution(), "");
  Hang("Portrait", -20)(player);
  player.Until("it is caught", [&] { return player.Solution() != ""; });
}

TEST(Gallery, WhoHangsRightLooksOutForWhatIsToComeAndTheAppleTriesToGo) {
  LevelPlayer player("Gallery");
  const SceneObject &eyes = *player.Thing("Portrait").Child("Expectant"), &apple = player.Thing("Apple");
  player.Wait(2);
  const float lay = apple.Rotation();
  Hang("Portrait", -24)(player);
  EXPECT_TRUE(eyes.IsActive());
  player.Until("it rocks", [&] { return std::abs(ShorterTurn(lay, apple.Rotation())) > 8; }, 2);
  player.Wait(3);
  EXPECT_LT(Length(player.At("Apple") - player.At("Apple Tree")), 1) << "the lip holds it";
  Hang("Portrait", 0)(player);
  EXPECT_FALSE(eyes.IsActive());
}

TEST(Gallery, TheCatThinksOfAPaintingAlongTheStairsAsLongAsOneHangsAnyOtherWay) {
  LevelPlayer player("Gallery");
  player.Wait(7);
  EXPECT_FALSE(SomebodyThinks(player)) << "nobody has touched them";
  for (const float turn : {20.0f, -24.0f}) {  // the others still hang as they did
    Hang("Sunset", turn)(player);
    player.Until("it is in peace", [&] { return !SomebodyThinks(player); }, 1);
    player.Until("it thinks", [&] { return SomebodyThinks(player); });
  }
}

}  // namespace
