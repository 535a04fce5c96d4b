#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

std::vector<Move> Lay(std::initializer_list<const char*> sheets) {
  std::vector<Move> moves;
  for (const char* sheet : sheets) moves.push_back(Put(sheet, {0, 0.75f}));
  return moves;
}

const LevelSolution s_before{"Picture Frame", "StackablesZ_0", Lay({"Sky", "Hills", "House", "Fence", "Cat", "Glass"})};
const LevelSolution s_behind{"Picture Frame", "StackablesZ_1", Lay({"Sky", "Hills", "House", "Cat", "Fence", "Glass"})};

TEST(PictureFrame, ShowsWhatCameTooEarlyOnceItsCoverIsLifted) {
  LevelPlayer player("Picture Frame");
  for (const Move& move : Lay({"Sky", "House", "Hills", "Fence", "Cat", "Glass"})) move(player);
  EXPECT_EQ(player.Solution(), "") << "the hills have swallowed the house";
  const std::array places{Vec2{5.5f, -2}, Vec2{7, 2}, Vec2{0, -4}, Vec2{-6, -2}, Vec2{6, 2}};
  int i = 0;
  for (const char* sheet : {"Glass", "Cat", "Fence", "Hills", "House"}) player.Put(sheet, places[i++]);
  for (const Move& move : Lay({"Hills", "House", "Fence", "Cat", "Glass"})) move(player);
  EXPECT_EQ(player.Solution(), "StackablesZ_0");
}

}  // namespace
