#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/full_plates/SharedTable.h"
#include "game/mechanics/switches/IndexedSprite.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DayPlayer.h"

namespace {

void GiveTo(LevelPlayer& player, const std::string& plate, const std::string& neighbour) {
  player.Put(plate, player.At(neighbour + "'s Window"));
  const auto& table = *player.Level()->LevelTransform()->GetInChildren<SharedTable>();
  player.Until("it is back", [&] { return table.IsAtRest(); }, 6);
}
const DaySolution s_shared{"daily/levels/full_plates", [](LevelPlayer& player) {
                             GiveTo(player, "Plate 1", "Granny");
                             GiveTo(player, "Plate 2", "Girl");
                             GiveTo(player, "Plate 3", "Uncle");
                             player.Wait(2);
                             GiveTo(player, "Plate 1", "Uncle");
                             GiveTo(player, "Plate 3", "Granny");
                           }};
const LevelStep s_pages[] = {{"Full Plates", 0, "1", 0.4f, {[](LevelPlayer& player) {
                                player.Point(player.At("Plate 1"));
                                player.Press();
                                player.Point(player.At("Granny's Window"));
                              }}},
                             {"Full Plates", 0, "2", 2.4f}};

struct FullPlates : testing::Test, DayPlayer {
  enum Heap { MoonBiscuits, Dates, Figs, Pink, Mountain };
  FullPlates() : DayPlayer("Full Plates", 1) {}

  void Give(const std::string& plate, const std::string& neighbour) { GiveTo(*this, plate, neighbour); }
  std::pair<SortingLayer, int> Depth(const std::string& thing) {
    const auto& picture = *Thing(thing).Get<SpriteRenderer>();
    return {picture.sortingLayer, picture.sortingOrder};
  }
  int On(const std::string& plate) { return Thing(plate).Get<IndexedSprite>()->CurrentIndex; }
};

TEST_F(FullPlates, ComeBackWithSomethingFromEverybody) {
  See("1 start");
  Point(At("Plate 1"));
  Press();
  Point(At("Granny's Window"));
  Wait(0.4f);
  See("1 offered");
  EXPECT_TRUE(Thing("Granny's Left Arm").IsActive()) << "she reaches for it";
  EXPECT_GT(Depth("Plate 1"), Depth("Granny's Left Arm")) << "which is still in our hand";
  Point(At("Plate 2") + Vec2{-3, 0});
  Release();
  Wait(0.8f);
  EXPECT_FALSE(Thing("Granny's Left Arm").IsActive());
  Give("Plate 1", "Granny");
  EXPECT_EQ(On("Plate 1"), Dates);
  Give("Plate 2", "Girl");
  EXPECT_EQ(On("Plate 2"), Figs);
  Give("Plate 3", "Uncle");
  EXPECT_EQ(On("Plate 3"), Mountain) << "he has baked the same";
  See("2 mountain");
  Wait(1.9f);
  See("3 asks");
  EXPECT_EQ(Solution(), "");
  Give("Plate 1", "Uncle");
  EXPECT_EQ(On("Plate 1"), Pink);
  EXPECT_EQ(Solution(), "");
  Give("Plate 3", "Granny");
  Until("it is solved", [&] { return Solution() != ""; }, 2);
  Wait(2.4f);
  See("4 all eat");
  Wait(3);
  See("5 solved");
}

TEST_F(FullPlates, PleaseWhoeverFindsTheirOwnAmongThem) {
  const auto look = [&] { return Thing("Granny's Window").Child("Who")->Get<SpriteRenderer>()->sprite->name; };
  Until("she looks out", [&] { return Thing("Granny's Window").Child("Who")->IsActive(); }, 4);
  EXPECT_TRUE(look().ends_with("_longs"));
  Wait(0.6f);
  Click(At("Granny's Window"));
  Wait(0.5f);
  EXPECT_TRUE(Thing("Granny's Left Arm").IsActive()) << "she asks for it";
  See("longs");
  Give("Plate 1", "Granny");
  EXPECT_FALSE(look().ends_with("_longs"));
  Give("Plate 1", "Girl");
  EXPECT_TRUE(look().ends_with("_longs")) << "it has been given away";
}

TEST_F(FullPlates, LieBelowTheirWindowsWhereverTheyCameFrom) {
  const Vec2 left = At("Plate 1"), right = At("Plate 3");
  Give("Plate 1", "Uncle");
  Wait(0.5f);
  EXPECT_TRUE(At("Plate 1") == right && At("Plate 3") == left) << "they have changed places";
  Try("Plate 3", {-2.9f, 0});
  Wait(1);
  EXPECT_TRUE(At("Plate 3") == left) << "back from where nobody takes it";
  EXPECT_EQ(On("Plate 3"), MoonBiscuits);
}

TEST_F(FullPlates, AreExchangedOneAfterAnother) {
  for (std::string plate : {"Plate 1", "Plate 2", "Plate 3"}) Put(plate, At("Granny's Window"));
  Until("all are back", [&] { return Level()->LevelTransform()->GetInChildren<SharedTable>()->IsAtRest(); }, 12);
  for (std::string plate : {"Plate 1", "Plate 2", "Plate 3"}) {
    EXPECT_EQ(On(plate), Dates);
    EXPECT_TRUE(Loose(plate).Interactable());
  }
  EXPECT_EQ(Solution(), "") << "all the same";
  EXPECT_NE(At("Plate 1").x, At("Plate 2").x);
  EXPECT_NE(At("Plate 2").x, At("Plate 3").x);
}

// What is still in a window will be something else.
TEST_F(FullPlates, AreCountedOnceAllAreBack) {
  Give("Plate 1", "Granny");
  Give("Plate 2", "Girl");
  Give("Plate 3", "Girl");
  Put("Plate 3", At("Uncle's Window"));
  Put("Plate 2", At("Granny's Window"));
  Wait(5);
  EXPECT_EQ(On("Plate 3"), Pink);
  EXPECT_EQ(Solution(), "") << "the figs have gone meanwhile";
  Give("Plate 2", "Girl");
  Until("it is solved", [&] { return Solution() != ""; }, 2);
}

}  // namespace
