#include "game/interludes/cat/CatGrab.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 Square(int row, int column) { return {(column - 2.5f) * 1.35f, (2.5f - row) * 1.35f}; }

const LevelSolution s_solution{
    "Draughts",
    "Draggables_0",
    {Put("Honey 1", Square(5, 0)), Put("Honey 3", Square(5, 4)), Put("Button", Square(4, 1)),
     Put("Honey 2", Square(5, 2)), Put("Honey 4", Square(4, 3)), Put("Honey 5", Square(4, 5))}};

TEST(Draughts, OnceThePawTugsAtTheBoardAndGivesAllBack) {
  LevelPlayer player("Draughts");
  player.Put("Honey 1", Square(5, 0));
  const Vec2 board = player.At("Board"), loose = player.At("Honey 4"), placed = player.At("Honey 1") - board;
  auto& paw = *player.Thing("Impatient Paw").Get<CatGrab>();
  player.Until("the paw", [&] { return paw.isGrabbing; });
  float boardMoved = 0, looseSlid = 0;
  for (; paw.grabInProgress(); player.Frames(1)) {
    const Vec2 moved = player.At("Board") - board;
    boardMoved = std::max(boardMoved, Length(moved));
    looseSlid = std::max(looseSlid, Length(player.At("Honey 4") - loose - moved));
    EXPECT_LT(Length(player.At("Honey 1") - player.At("Board") - placed), 0.01f) << "what is in place holds";
  }
  EXPECT_GT(boardMoved, 0.1f);
  EXPECT_GT(looseSlid, 0.05f);
  player.Wait(1.2f);
  EXPECT_LT(Length(player.At("Board") - board), 0.01f);
  EXPECT_LT(Length(player.At("Honey 4") - loose), 0.02f);
  EXPECT_TRUE(player.Loose("Honey 1").Placed());

  player.Put("Button", Square(4, 0));
  EXPECT_FALSE(player.Loose("Button").Placed()) << "not on a light square";
  player.Put("Button", Square(4, 1));
  player.Wait(2);
  EXPECT_EQ(paw.numGrabAttempts, 1);
}

TEST(Draughts, NoPieceLiesOnOneOfTheOthers) {
  LevelPlayer player("Draughts");
  const Vec2 lay = player.At("Honey 1");
  player.Try("Honey 1", player.At("Plum 2"));
  player.Wait(1);
  EXPECT_LT(Length(player.At("Honey 1") - lay), 0.1f);
}

TEST(Draughts, TheTailKeepsThePieceThatItLiesOn) {
  LevelPlayer player("Draughts");
  const Vec2 piece = player.At("Sixth Piece");
  player.Point(piece + Vec2{0, -0.5f});
  player.Press();
  player.Point({0, 0});
  player.Until("it gives way", [&] { return player.At("Sixth Piece").x < piece.x - 0.3f; }, 1);
  player.Wait(1.2f);
  EXPECT_LT(Length(player.At("Sixth Piece") - piece), 0.01f);
}

}  // namespace
