#include "engine/maths/Numbers.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kBeside{7.6f, 1}, kInTray{3, 0};

std::vector<Move> Mend() {
  std::vector<Move> moves;
  auto carry = [&](const char* part, int traysFurther, Vec2 to) {  // each time over the rim, the next tray comes
    moves.push_back(Put(part, kBeside));
    if (traysFurther == 2) moves.insert(moves.end(), {Put(part, kInTray), Put(part, kBeside)});
    moves.push_back([](LevelPlayer& player) { player.Wait(0.6f); });
    moves.push_back(Put(part, to));
  };
  carry("Rabbit Ear", 1, {-1.85f, 2.4f});
  carry("Duck Foot", 1, {-1.3f, -2.9f});
  carry("Bear Ear", 1, {-1.3f, 2.5f});
  carry("Duck Wing", 2, {-1.4f, -0.9f});
  carry("Rabbit Tail", 2, {-0.6f, -2});
  carry("Bear Paw", 2, {-0.6f, -1});
  return moves;
}

const LevelSolution s_mended{"Sewing Trays", "Mended", Mend()};

TEST(SewingTrays, APieceWaitsBesideTheTrays) {
  LevelPlayer player("Sewing Trays");
  player.Put("Rabbit Ear", kBeside);
  player.Wait(1);
  EXPECT_EQ(player.At("Rabbit Tray"), Vec2());
  player.Click({0, 3.9f});  // the handle
  player.Wait(1);
  EXPECT_EQ(player.At("Duck Tray"), Vec2());
  EXPECT_LT(Length(player.At("Rabbit Ear") - kBeside), 0.1f);
  player.Put("Rabbit Ear", {-1.85f, 2.4f});
  EXPECT_FALSE(player.Loose("Rabbit Ear").Placed()) << "that is the duck";
}

}  // namespace
