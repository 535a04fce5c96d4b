#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kCard{0.25f, 1.35f};

std::vector<Move> Mended(std::initializer_list<Move> then) {
  std::vector<Move> moves{
      Put("Lighthouse", kCard + Vec2{-1.7f, 0.9f}), Put("Stamp", kCard + Vec2{1.7f, 0.9f}),
      Put("Rock", kCard + Vec2{-1.8f, -0.9f}),      Put("Waves", kCard + Vec2{0, -0.9f}),
      Put("Boat", kCard + Vec2{1.7f, -0.9f}),
  };
  moves.insert(moves.end(), then);
  return moves;
}

const LevelSolution s_album{"Postcard", "Keeping_0", Mended({Put("Whole Card", {-4.7f, 0})})};
const LevelSolution s_letters{"Postcard", "Keeping_1", Mended({Put("Whole Card", {5.5f, 0})})};

TEST(Postcard, ThePawHoldsItsPieceUntilTheCardIsWhole) {
  LevelPlayer player("Postcard");
  player.Try("Cloud", {0, -3});
  EXPECT_LT(Length(player.At("Cloud") - kCard), 1);
  EXPECT_TRUE(player.Loose("Cloud").Placed());
  for (const Move& move : Mended({})) move(player);
  player.Wait(2);
  EXPECT_GT(player.At("Paw").y, 8) << "and lets go of the whole card";
  EXPECT_NEAR(player.At("Album").x, -4.8f, 0.01f) << "for which the album comes";
}

TEST(Postcard, TheWholeCardStaysWhereItIsLaidAside) {
  LevelPlayer player("Postcard");
  for (const Move& move : Mended({})) move(player);
  player.Wait(2);
  for (Vec2 aside : {Vec2{5.4f, -2.6f}, {2.7f, -1.5f}, {2.9f, 1.9f}, {0, -2.8f}}) {
    player.Put("Whole Card", aside);
    player.Wait(1);
    EXPECT_LT(Length(player.At("Whole Card") - aside), 0.3f) << aside.x;
    EXPECT_FALSE(player.Loose("Whole Card").Placed());
  }
}

TEST(Postcard, TwoPiecesThatFitGoToTheCardTogether) {
  LevelPlayer player("Postcard");
  player.Put("Waves", player.At("Boat") + Vec2{1.7f, 0});
  player.Wait(1);
  EXPECT_FALSE(player.Loose("Boat").Placed()) << "on its wrong side";
  player.Put("Waves", player.At("Boat") + Vec2{-1.9f, 0.2f});
  player.Wait(1);
  for (const char* piece : {"Waves", "Boat"}) {
    EXPECT_TRUE(player.Loose(piece).Placed()) << piece;
    EXPECT_LT(Length(player.At(piece) - kCard), 2.1f) << piece;
  }
}

TEST(Postcard, ASinglePieceIsNeitherKeptNorCovered) {
  LevelPlayer player("Postcard");
  const Vec2 first = player.At("Stamp");
  for (const char* taken : {"Letters", "Cloud"}) {
    player.Try("Stamp", player.At(taken));
    player.Wait(1);
    EXPECT_LT(Length(player.At("Stamp") - first), 0.2f) << "it slides back from the " << taken;
  }
  player.Put("Stamp", player.At("Boat") + Vec2{0.3f, 0.2f});
  player.Wait(2);
  EXPECT_GT(Length(player.At("Stamp") - player.At("Boat")), 1.5f) << "one moves out of the other";
}

}  // namespace
