#include "game/flow/LevelInterface.h"
#include "game/levels/nothing_out_of_the_door/PaperScrap.h"
#include "game/levels/nothing_out_of_the_door/SweptFloor.h"
#include "tests/levels/DayPlayer.h"

namespace {

SweptFloor& FloorOf(LevelPlayer& player) { return *player.Level()->LevelTransform()->GetInChildren<SweptFloor>(); }

// As somebody does who looks for the scrap that lies furthest off, goes behind it, and sweeps it in.
const DaySolution s_swept{"daily/levels/nothing_out_of_the_door", [](LevelPlayer& player) {
                            const Vec2 rug = player.At("Heap");
                            for (int strokes = 0; player.Solution() == "" && strokes < 20; ++strokes) {
                              Vec2 furthest = rug;
                              for (const PaperScrap* scrap : FloorOf(player).scraps)
                                if (Length(scrap->object().Position().xy() - rug) > Length(furthest - rug))
                                  furthest = scrap->object().Position().xy();
                              player.Point(player.At("Broom"));
                              player.Press();
                              player.Point(furthest + Unit(furthest - rug) * 1.3f);
                              player.Wait(1);  // until what the wind has taken lies still
                              player.Point(rug);
                              player.Release();
                              player.Wait(0.3f);
                            }
                          }};
const LevelStep s_page{"Nothing out of the Door", 0};

struct NothingOutOfTheDoor : testing::Test, DayPlayer {
  NothingOutOfTheDoor() : DayPlayer("Nothing out of the Door", 1) {}

  SweptFloor& Floor() { return FloorOf(*this); }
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

TEST_F(NothingOutOfTheDoor, IsNotScatteredAgainByWhoeverGoesForTheLastScrap) {
  PaperScrap& scrap = *Floor().scraps.front();
  for (int gusts = 1; gusts <= 2; ++gusts) {
    scrap.Push(At("Door"));
    Until("the wind comes", [&] { return Floor().Gusts() == gusts; }, 1);
    Wait(1.5f);
  }
  scrap.Push({-2, 0});
  Point(At("Broom"));
  Press();
  Point({0, 0});
  Wait(0.5f);
  const float lay = scrap.object().Position().x;
  Point({-4, 0});
  Wait(0.5f);
  EXPECT_NEAR(scrap.object().Position().x, lay, 0.01f);
  Point(At("Heap"));
  EXPECT_GT(scrap.object().Position().x, 0) << "this is the right way";
  Release();
}

TEST_F(NothingOutOfTheDoor, IsAHeapOnTheRugInTheEnd) {
  const Move sweep = DaySolution::Of(*Level());
  sweep(*this);
  EXPECT_NE(Solution(), "");
  Wait(0.8f);
  See("the cat flies");
  Wait(2.5f);
  See("solved");
}

}  // namespace
