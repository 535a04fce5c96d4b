#include "game/answers/LooksAtMissing.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

using Row = std::array<const char*, 4>;

std::vector<Move> Fill(const Row& upper, const Row& lower) {
  std::vector<Move> moves;
  for (int i = 0; i < 4; ++i) {
    moves.push_back(Put(upper[i], {2.2f * i - 3.3f, 1.2f}));
    moves.push_back(Put(lower[i], {2.2f * i - 3.3f, -1.8f}));
  }
  return moves;
}

void PushUpChin(LevelPlayer& player) { player.Try("Chin", {0, -2}); }

std::vector<Move> Shut(const Row& upper, const Row& lower) {
  std::vector<Move> moves = Fill(upper, lower);
  moves.push_back(PushUpChin);
  return moves;
}

constexpr Row kLonger{"Tomato Pencil", "Honey Pencil", "Plum Pencil", "Fern Pencil"},
    kLongerToo{"Lagoon Pencil", "Denim Pencil", "Rose Pencil", "Steel Pencil"},
    kShorter{"Steel Pencil", "Rose Pencil", "Denim Pencil", "Lagoon Pencil"};

const LevelSolution s_shut{"Pencil Case", "Bite_0", Shut(kLonger, kShorter)};
const LevelSolution s_smile{"Pencil Case", "Bite_1",
                            Shut({"Tomato Pencil", "Plum Pencil", "Rose Pencil", "Lagoon Pencil"},
                                 {"Fern Pencil", "Honey Pencil", "Denim Pencil", "Steel Pencil"})};

TEST(PencilCase, ShutsByItselfUntilTwoTeethMeet) {
  LevelPlayer player("Pencil Case");
  const Vec2 open = player.At("Chin");
  const auto risen = [&] { return player.At("Chin").y - open.y; };
  for (const Move& move : Fill(kLonger, kLongerToo)) move(player);
  player.Wait(1.5f);
  EXPECT_NEAR(risen(), 0.2f, 0.03f) << "as much as the two longest leave";
  EXPECT_EQ(player.Thing("Left Pupil").Get<LooksAtMissing>()->watched, &player.Thing("Fern Pencil"));
  const SceneObject& thought = *player.Thing("Thought of Teeth").Child("Bubble");
  player.Until("it thinks of some that fit", [&] { return thought.LocalScale().y > 0.9f; });
  PushUpChin(player);
  player.Wait(1);
  EXPECT_NEAR(risen(), 0.2f, 0.03f) << "the hand can't do more";
  EXPECT_EQ(player.Solution(), "");
  // One row the other way round, while they change places.
  for (int i = 0; i < 2; ++i) player.Put(kShorter[i], {2.2f * i - 3.3f, -1.8f});
  player.Until("it is nearly shut", [&] { return risen() > 1.15f; }, 4);
  player.Until("it sinks back", [&] { return risen() < 0.7f; }, 3);
  EXPECT_EQ(player.Solution(), "");
  player.Until("it is shut", [&] { return player.Solution() == "Bite_0"; }, 3);
}

TEST(PencilCase, ChangesPlacesAlsoWithAToothHeldByItsPoint) {
  LevelPlayer player("Pencil Case");
  for (const Move& move : Fill(kLonger, kShorter)) move(player);
  const Vec2 above = player.At("Fern Pencil"), below = player.At("Steel Pencil");
  player.Put("Steel Pencil", above + Vec2{0, 1.6f});
  player.Wait(1);
  EXPECT_NEAR(Length(player.At("Steel Pencil") - above), 0, 0.1f);
  EXPECT_NEAR(player.At("Fern Pencil").x, below.x, 0.1f);
}

TEST(PencilCase, StaysOpenAsLongAsOneIsMissing) {
  LevelPlayer player("Pencil Case");
  std::vector<Move> moves = Fill(kLonger, kShorter);
  moves.pop_back();
  for (const Move& move : moves) move(player);
  PushUpChin(player);
  player.Wait(1);
  EXPECT_EQ(player.Solution(), "");
  EXPECT_NEAR(player.At("Chin").y, -4.65f, 0.01f);
}

}  // namespace
