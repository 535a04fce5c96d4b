#include <set>

#include "engine/content/Content.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/developer/StartAtLevel.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/chocolate_box/GridPuzzle_LevelRandomizer.h"
#include "tests/levels/DayPlayer.h"
#include "tests/levels/Packing.h"

namespace {

const DaySolution s_packed{"daily/levels/chocolate_box", [](LevelPlayer& player) {
                             PackAll(player, Pack(*player.Level()->LevelTransform()->Get<GridPuzzle>()));
                           }};
const LevelStep s_page{"Chocolate Box", 3};

struct ChocolateBox : testing::Test, DayPlayer {
  ChocolateBox() : DayPlayer("Chocolate Box", 0) {}

  const GridPuzzle& box = *Level()->LevelTransform()->Get<GridPuzzle>();
  Packing packed = Pack(box);

  void Put(const GridObject& chocolate, Vec2 to) {
    Drag(chocolate.object().Position().xy(), to);
    Wait(0.5f);
  }
  // But for the first, which is the largest, and the last.
  void PackMost() {
    for (std::size_t i = box.gridObjects.size() - 2; i > 0; --i) Put(*box.gridObjects[i], packed[box.gridObjects[i]]);
  }
};

TEST_F(ChocolateBox, WhoIsLeftWithOneThatFitsNowhereIsOfferedHelp) {
  const GridObject &large = *box.gridObjects.front(), &small = *box.gridObjects.back();
  PackMost();
  Wait(3);
  EXPECT_FALSE(Thing("Gap").Child("Arm")->IsActive()) << "there is room for all";
  Put(small, packed[&large] - large.Size() * 0.5f + small.Size() * 0.5f);
  ASSERT_TRUE(small.Placed());
  Until("a paw feels for it", [&] { return Thing("Gap").Child("Arm")->IsActive(); }, 4);
  EXPECT_EQ(At("Gap"), large.object().Position().xy());
  EXPECT_TRUE(large.Interactable()) << "it is the player's all the same";
}

TEST_F(ChocolateBox, NothingGetsIntoTheCup) {
  const GridObject& small = *box.gridObjects.back();
  Put(small, At("Cup") - small.Size() * 0.5f + box.grid->CellSize() * 0.5f);
  EXPECT_FALSE(small.Placed());
}

TEST_F(ChocolateBox, TheCupIsFilledWithSomethingElse) {
  const Sprite* gift = &*Thing("Gift").Get<SpriteRenderer>()->sprite;
  PackMost();
  for (const GridObject* left : {&*box.gridObjects.back(), &*box.gridObjects.front()}) Put(*left, packed[left]);
  Until("it is solved", [&] { return Solution() == "GridPuzzle_0"; }, 2);
  EXPECT_TRUE(box.grid->GetEmptyCells().empty());
  EXPECT_EQ(At("Gap"), At("Cup"));
  EXPECT_EQ(gift->name, "gilt_cork");
}

TEST(FullChocolateBox, HasNoCupAndNoGift) {
  DayPlayer player;
  const SceneObject& day = *Content::Get().GetTemplate("daily/levels/chocolate_box");
  day.NeedInChildren<GridPuzzleLayoutGenerator>(Inactive::Included).ValidConfigs = {
      {{3, 2}, {{{0, 0}, {2, 2}}, {{2, 0}, {1, 2}}}}};
  player.Choose(FindLevel("Chocolate Box"));
  player.Begin(0);
  EXPECT_FALSE(player.Thing("Cup").IsActive());
  const Move solve = DaySolution::Of(*player.Level());
  solve(player);
  player.Until("it is solved", [&] { return player.Solution() == "GridPuzzle_0"; }, 2);
  player.Wait(2);
  EXPECT_FALSE(player.Thing("Gift").IsActive());
}

// No box of a day may need a picture twice, have a piece stick out, or lie over another one.
TEST_F(ChocolateBox, EachBoxHasOneCellTooMany) {
  const auto& data = *Level()->LevelTransform()->Get<GridPuzzle_LevelRandomizer>()->RngData;
  for (const GridLayoutData& layout : data.GridLayoutGenerator->LayoutConfigs()) {
    std::set<std::pair<int, int>> covered;
    int cells = 0;
    for (const auto& [pos, size] : layout.rects) {
      cells += size.x * size.y;
      for (int x = pos.x; x < pos.x + size.x; ++x)
        for (int y = pos.y; y < pos.y + size.y; ++y) covered.insert({x, y});
    }
    EXPECT_EQ(cells, layout.gridSize.x * layout.gridSize.y - 1);
    EXPECT_EQ(covered.size(), cells);
    EXPECT_TRUE(covered.rbegin()->first < layout.gridSize.x);
  }
}

}  // namespace
