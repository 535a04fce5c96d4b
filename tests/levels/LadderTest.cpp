#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"
#include "tests/levels/Thoughts.h"

namespace {

constexpr Vec2 Rung(int number) { return {0, 1.1f * number - 5}; }  // 1 is the lowest

const LevelSolution s_solution{"Ladder",
                               "Draggables_0",
                               {Put("Baguette", Rung(2)), Put("Carrot", Rung(5)), Put("Rolling Pin", Rung(1)),
                                Put("Spoon", Rung(4)), Put("Leek", Rung(3))}};

TEST(Ladder, WhatIsTooShortFallsThrough) {
  LevelPlayer player("Ladder");
  player.Put("Rolling Pin", Rung(4));
  EXPECT_TRUE(player.Loose("Rolling Pin").Placed()) << "long things hold anywhere";
  player.Put("Spoon", Rung(2));
  player.Wait(1);
  EXPECT_FALSE(player.Loose("Spoon").Placed());
  EXPECT_LT(player.At("Spoon").y, -4);
}

TEST(Ladder, WhatIsTooLongMakesTheCatThinkOfWhatFits) {
  LevelPlayer player("Ladder");
  player.Put("Rolling Pin", Rung(1));
  player.Wait(2);
  EXPECT_FALSE(SomebodyThinks(player));
  player.Put("Baguette", Rung(5));
  player.Until("it does", [&] { return SomebodyThinks(player); });
}

TEST(Ladder, TheLastOneThatIsLeftOverRocks) {
  LevelPlayer player("Ladder");
  const auto rocks = [&] { return player.Thing("Carrot").Get<Answers>()->IsMoving(); };
  for (const auto& [thing, rung] : {std::pair{"Rolling Pin", 1}, {"Baguette", 2}, {"Leek", 3}, {"Spoon", 4}}) {
    player.Put(thing, Rung(rung));
    player.Wait(1.5f);
    EXPECT_FALSE(rocks()) << "who plays on needs no help";
  }
  player.Until("it does", rocks);
}

TEST(Ladder, APawFeelsForTheFirstRungUntilThereIsOne) {
  LevelPlayer player("Ladder");
  const auto isSeen = [&] { return player.At("Paw").y > -5; };
  player.Until("it feels", isSeen, 7);
  player.Put("Rolling Pin", Rung(1));
  for (int i = 0; i < 24; ++i) {
    player.Wait(0.5f);
    EXPECT_FALSE(isSeen());
  }
}

TEST(Ladder, ThingsThatLieAboutChangePlaces) {
  LevelPlayer player("Ladder");
  for (const auto& [thing, other] : {std::pair{"Carrot", "Baguette"}, {"Baguette", "Leek"}, {"Leek", "Baguette"}}) {
    const Vec2 lay = player.At(thing);
    player.Put(thing, player.At(other));
    player.Wait(1.5f);
    EXPECT_LT(Length(player.At(other) - lay), 0.3f) << other << " makes room for the " << thing;
  }
}

TEST(Ladder, TheTowelFallsOnceItsRailIsNeeded) {
  LevelPlayer player("Ladder");
  const auto liesOnTheFloor = [&] { return player.Thing("On the Floor").IsActive(); };
  player.Put("Carrot", Rung(5));
  EXPECT_FALSE(liesOnTheFloor());
  player.Put("Spoon", Rung(4));
  player.Until("it does", liesOnTheFloor, 1);
  EXPECT_FALSE(player.Thing("Over the Spoon").IsActive());
}

TEST(Ladder, TheCatClimbsToItsTop) {
  LevelPlayer player("Ladder");
  EXPECT_LT(player.At("Cat").y, -6);
  for (const Move& move : s_solution.moves) move(player);
  player.Until("the end", [&] { return player.Level()->Completed(); });
  EXPECT_GT(player.At("Cat").y, 2.5f);
}

}  // namespace
