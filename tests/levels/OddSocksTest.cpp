#include "game/mechanics/storage/Drawer.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kMoon{-6.2f, -0.5f}, kWave{-1.4f, -0.5f}, kSun{3.4f, -0.5f}, kBeside{0.95f, 0};

const std::vector<Move> kFive{Tap("Wave Drawer"),
                              Put("Wave Sock", kWave - kBeside),
                              Tap("Moon Drawer"),
                              Put("Other Moon Sock", kMoon - kBeside),
                              Put("Moon Sock", kMoon + kBeside),
                              Tap("Sun Drawer"),
                              Put("Other Wave Sock", kWave + kBeside),
                              Put("Sun Sock", kSun - kBeside)};

std::vector<Move> AllSix() {
  std::vector<Move> moves = kFive;
  moves.push_back([](LevelPlayer& player) { player.Wait(2); });  // until the post has come out
  moves.push_back(Put("Lost Sock", kSun + kBeside));
  return moves;
}

const LevelSolution s_pairs{"Odd Socks", "Pairs", AllSix()};

TEST(OddSocks, ASockOpensTheDrawerThatItIsHeldOver) {
  LevelPlayer player("Odd Socks");
  player.Point(player.At("Wave Sock"));
  player.Press();
  player.Point(player.At("Wave Drawer"));
  player.Wait(0.5f);
  player.Release();
  player.Wait(0.5f);
  EXPECT_TRUE(player.Loose("Wave Sock").Placed());
}

TEST(OddSocks, AreGoneWithTheDrawerThatIsShut) {
  for (auto [drawer, sock] :
       {std::pair{"Moon Drawer", "Sun Sock"}, {"Wave Drawer", "Other Moon Sock"}, {"Sun Drawer", "Other Wave Sock"}}) {
    LevelPlayer player("Odd Socks");
    player.Tap(drawer);
    player.Wait(1);
    const float out = player.At(sock).y;
    player.Tap(drawer);
    player.Wait(1);
    EXPECT_GT(player.At(sock).y, out + 2) << sock;
  }
}

TEST(OddSocks, MakeWayForThoseThatBelongThere) {
  LevelPlayer player("Odd Socks");
  player.Tap("Moon Drawer");
  player.Wait(0.5f);
  const Vec2 lay = player.At("Moon Sock");
  player.Put("Moon Sock", player.At("Sun Sock"));
  player.Wait(1);
  EXPECT_TRUE(player.Loose("Moon Sock").Placed());
  EXPECT_LT(Length(player.At("Sun Sock") - lay), 0.3f) << "they change places";
}

TEST(OddSocks, TakeTurnsInTheWrongDrawerToo) {
  LevelPlayer player("Odd Socks");
  player.Tap("Moon Drawer");
  player.Wait(0.5f);
  const Vec2 shelf = player.At("Wave Sock");
  const Vec2 side = player.At("Sun Sock");
  player.Put("Wave Sock", side);
  player.Wait(1);
  EXPECT_LT(Length(player.At("Sun Sock") - shelf), 0.5f) << "nothing stays under it";
  EXPECT_LT(Length(player.At("Wave Sock") - side), 0.5f);
  EXPECT_TRUE(player.Loose("Wave Sock").isMisfit) << "but it lies askew";
  player.Put("Moon Sock", side);
  player.Wait(1);
  EXPECT_TRUE(player.Loose("Moon Sock").Placed());
  EXPECT_GT(player.At("Wave Sock").y, 1.7f);
}

TEST(OddSocks, TheLastSockShowsUpWhenTheOthersAreAway) {
  LevelPlayer player("Odd Socks");
  auto& post = dynamic_cast<Drawer&>(player.Loose("Post"));
  const float rest = player.At("Post").y;
  float lowest = rest;
  player.Point(player.At("Post"));
  player.Press();
  for (int i = 0; i < 20; ++i, player.Frames()) lowest = std::min(lowest, player.At("Post").y);
  player.Release();
  EXPECT_LT(lowest, rest - 0.05f) << "it gives way a little";
  EXPECT_TRUE(post.Locked());
  EXPECT_FALSE(player.Loose("Lost Sock").Selectable());
  for (const Move& move : kFive) {
    EXPECT_TRUE(post.Locked());
    move(player);
  }
  player.Wait(1);
  EXPECT_TRUE(post.Open());
  EXPECT_EQ(player.Solution(), "");
}

}  // namespace
