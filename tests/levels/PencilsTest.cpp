#include "game/flow/SaveSystem.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kGrooves[] = {1.13f, 3.03f, 4.93f, 6.83f};

std::vector<Move> InOrder(const char* first, const char* second, const char* third, const char* last) {
  return {Put(first, {kGrooves[0], 0}), Put(second, {kGrooves[1], 0}), Put(third, {kGrooves[2], 0}),
          Put(last, {kGrooves[3], 0})};
}

const LevelSolution s_byLength{"Pencils", "Draggables_0",
                               InOrder("Tomato Pencil", "Lagoon Pencil", "Honey Pencil", "Plum Pencil")};
const LevelSolution s_rainbow{"Pencils", "Draggables_1",
                              InOrder("Tomato Pencil", "Honey Pencil", "Lagoon Pencil", "Plum Pencil")};

TEST(Pencils, EitherOrderMayBeginAtEitherEnd) {
  struct Case {
    std::vector<Move> moves;
    const char* solution;
  };
  for (const Case& c : {Case{InOrder("Plum Pencil", "Honey Pencil", "Lagoon Pencil", "Tomato Pencil"), "Draggables_0"},
                        Case{InOrder("Plum Pencil", "Lagoon Pencil", "Honey Pencil", "Tomato Pencil"), "Draggables_1"},
                        Case{InOrder("Lagoon Pencil", "Tomato Pencil", "Honey Pencil", "Plum Pencil"), ""}}) {
    LevelPlayer player("Pencils");
    for (const Move& move : c.moves) move(player);
    EXPECT_EQ(player.Solution(), c.solution);
  }
}

TEST(Pencils, AMixedTrayCanBeSortedAfterAll) {
  LevelPlayer player("Pencils");
  for (const Move& move : InOrder("Lagoon Pencil", "Tomato Pencil", "Plum Pencil", "Honey Pencil")) move(player);
  EXPECT_TRUE(player.Loose("Lagoon Pencil").isMisfit) << "it lies askew";
  player.Put("Tomato Pencil", {kGrooves[0], 0});
  player.Put("Honey Pencil", {kGrooves[2], 0});
  EXPECT_EQ(player.Solution(), "Draggables_0") << "they have changed places";
}

TEST(Pencils, ThePawDrawsBackWhenItIsTouched) {
  LevelPlayer player("Pencils");
  const float atRest = player.At("Paw").y;
  player.Point({0.03f, 4});
  player.Press();
  player.Release();
  player.Wait(0.25f);
  EXPECT_GT(player.At("Paw").y, atRest + 0.3f);
  player.Wait(1);
  EXPECT_NEAR(player.At("Paw").y, atRest, 0.01f);
}

TEST(Pencils, SayWhereInTheRainbowTheyAreWithColourAssist) {
  LevelPlayer player("Pencils");
  for (bool isWanted : {false, true}) {
    SaveSystem::data->playerPrefs.colourblindMode = isWanted;
    player.Put("Plum Pencil", {isWanted ? -3.0f : -5.0f, 0});
    EXPECT_EQ(player.Thing("Plum Wheel").Child("Disc")->IsActive(), isWanted);
    EXPECT_EQ(player.At("Plum Wheel"), player.Thing("Plum Pencil").Child("Top")->Position().xy());
  }
}

}  // namespace
