#include "game/audio/Music.h"
#include "game/levels/reading_lamp/LampShadeRotateObject.h"
#include "game/levels/reading_lamp/LampSwitchToggleObject.h"
#include "tests/levels/DrawnAt.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// Degrees against the clock, from where it hangs straight.
Move TurnShade(float to) {
  return [=](LevelPlayer& player) {
    const auto& nail = player.Thing("Nail");
    for (int tries = 0; tries < 3 && std::abs(ShorterTurn(nail.Rotation(), to)) > 5; ++tries)  // a stick is less exact
      player.Try("Shade", nail.Position().xy() + HeadingOf(to).Turned({0, -4}));
  };
}

const LevelSolution s_starry{"Reading Lamp",
                             "Rotateables_0",
                             {TurnShade(-45), Tap("Ladle Cord"), TurnShade(45), Tap("Fish Cord"), TurnShade(0)}};

const LevelStep s_cords{"Reading Lamp", "cords", s_starry.Until(4)};

TEST(ReadingLamp, HidesACordUntilTheShadeIsTurnedFarToItsOtherSide) {
  LevelPlayer player("Reading Lamp");
  const auto& shade = *player.Thing("Shade").Get<LampShadeRotateObject>();
  auto pull = [&](const char* cord) {
    player.Click(player.At(cord) + Vec2{0, -0.4f});
    return player.Thing(cord).Get<LampSwitchToggleObject>()->IsToggledOn;
  };
  struct Case {
    float turn;
    bool fish, ladle;
  };
  for (const Case& c : {Case{0, false, false}, {18, false, false}, {-45, false, true}, {0, false, true}}) {
    TurnShade(c.turn)(player);
    EXPECT_EQ(shade.Placed(), c.turn == 0);
    EXPECT_FALSE(player.Thing("Fish Cord").Get<LevelObject>()->Selectable()) << "keys don't find it, either";
    EXPECT_EQ(player.Thing("Ladle Cord").Get<LevelObject>()->Selectable(), c.turn == -45);
    EXPECT_EQ(pull("Fish Cord"), c.fish) << c.turn;
    EXPECT_EQ(pull("Ladle Cord"), c.ladle) << c.turn;
    EXPECT_EQ(player.Solution(), "");
  }
  TurnShade(0)(player);
  EXPECT_EQ(player.Solution(), "") << "only one page is lit";
  EXPECT_GT(DrawnAt(player.Thing("Moth")), DrawnAt(*player.Thing("Ladle Page").Child("Lit"))) << "it flies before it";
}

TEST(ReadingLamp, ACordThatNobodyFindsHangsOutAndCanBePulledThere) {
  LevelPlayer player("Reading Lamp");
  const auto& cord = *player.Thing("Ladle Cord").Get<LampSwitchToggleObject>();
  const float before = player.At("Ladle Cord").y;
  TurnShade(0)(player);
  player.Until("the cat thinks of light", [&] { return player.Thing("Bubble").LocalScale().x > 0.9f; });
  player.Until("it hangs out", [&] { return player.At("Ladle Cord").y < before - 1.6f; }, 9);
  player.Click(player.At("Ladle Cord") + Vec2{0, -0.4f});
  EXPECT_TRUE(cord.IsToggledOn);
  player.Wait(9);
  EXPECT_NEAR(player.At("Ladle Cord").y, before, 0.01f) << "it has been found";
}

TEST(ReadingLamp, IsSolvedByACordBelowAStraightShadeToo) {
  LevelPlayer player("Reading Lamp");
  TurnShade(0)(player);
  const float before = player.At("Ladle Cord").y;
  const auto hangsOut = [&](const char* cord) { return player.At(cord).y < before - 1.6f; };
  for (const char* cord : {"Ladle Cord", "Fish Cord"}) {
    EXPECT_EQ(player.Solution(), "");
    player.Until("it hangs out", [&] { return hangsOut(cord); }, 20);
    for (int i = 0; i < 30; ++i, player.Wait(0.5f)) ASSERT_TRUE(hangsOut(cord)) << "it waits there";
    player.Click(player.At(cord) + Vec2{0, -0.4f});
  }
  EXPECT_EQ(player.Solution(), s_starry.id);
}

TEST(ReadingLamp, EndsInSilenceAndTheNextLevelHasItsMusic) {
  LevelPlayer player("Reading Lamp");
  player.Solve();
  player.Until("the lamp falls", [&] { return Music::Instance()->Silenced(); });
  player.Until("only the stars are left", [&] { return player.Thing("Far").IsActive(); });
  player.GoOn();
  player.GoesOnTo("Bedtime");
  player.Until("there is music again", [&] { return !Music::Instance()->Silenced(); });
}

}  // namespace
