#include "game/flow/LevelInterface.h"
#include "game/levels/nothing_out_of_the_door/PaperScrap.h"
#include "game/levels/nothing_out_of_the_door/SweptFloor.h"
#include "tests/levels/DayPlayer.h"

namespace {

struct NothingOutOfTheDoor : testing::Test, DayPlayer {
  NothingOutOfTheDoor() : DayPlayer("Nothing out of the Door", 1) {}

  SweptFloor& Floor() { return *Level()->LevelTransform()->GetInChildren<SweptFloor>(); }
};

TEST_F(NothingOutOfTheDoor, IsSweptBackInByTheWind) {
  See("1 start");
  Drag(At("Broom"), {0, 0});
  See("2 swept");
  Drag(At("Broom"), {-7, 0});
  See("3 wind");
  EXPECT_EQ(Floor().Gusts(), 1);
  Wait(2);
  See("4 blown");
  EXPECT_EQ(Floor().scraps.size(), 13u) << "and one more from next door";
  Floor().scraps.front()->Push(At("Door"));
  const SceneObject& bubble = Thing("Bubble");
  Until("the cat thinks of it", [&] { return bubble.LocalScale().x > 0.9f; }, 12);
  See("5 thought");
}

TEST_F(NothingOutOfTheDoor, IsNoHeapOnTheBareFloor) {
  const Vec2 heap{-2.5f, 0};
  for (PaperScrap* scrap : Floor().scraps) scrap->Push(heap);
  Until("the wind comes", [&] { return Floor().Gusts() == 1; }, 1);
  Wait(1.5f);
  EXPECT_TRUE(std::ranges::any_of(Floor().scraps, [heap](const PaperScrap* scrap) {
    return Length(scrap->object().Position().xy() - heap) > 1.7f;
  }));
}

// As somebody does who looks for the scrap that lies furthest off, goes behind it, and sweeps it in.
TEST_F(NothingOutOfTheDoor, IsAHeapOnTheRugInTheEnd) {
  const Vec2 rug = At("Heap");
  int strokes = 0;
  while (Solution() == "" && strokes < 20) {
    Vec2 furthest = rug;
    for (const PaperScrap* scrap : Floor().scraps)
      if (Length(scrap->object().Position().xy() - rug) > Length(furthest - rug))
        furthest = scrap->object().Position().xy();
    const Vec2 out = Unit(furthest - rug);
    Point(At("Broom"));
    Press();
    Point(furthest + out * 1.3f);
    Wait(1);  // until what the wind has taken lies still
    Point(rug);
    Release();
    Wait(0.3f);
    See("swept " + std::to_string(++strokes));
  }
  EXPECT_NE(Solution(), "");
  Wait(0.8f);
  See("the cat flies");
  Wait(2.5f);
  See("solved");
}

}  // namespace
