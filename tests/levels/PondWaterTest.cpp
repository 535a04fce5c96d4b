#include "engine/content/Content.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/developer/StartAtLevel.h"
#include "game/flow/LevelInterface.h"
#include "game/input/ZoomManager.h"
#include "game/levels/pond_water/MicroscopeLevel.h"
#include "game/levels/pond_water/Microscope_LevelRandomizer.h"
#include "game/mechanics/sliding/ScrollField.h"
#include "game/mechanics/sliding/ScrollFieldGroup.h"
#include "game/mechanics/sliding/ScrollFieldGroupsController.h"
#include "game/mechanics/turning/RotateObject.h"
#include "tests/levels/DayPlayer.h"

namespace {

ScrollFieldGroupsController& Slide(LevelPlayer& player) {
  return *player.Level()->LevelTransform()->Get<ScrollFieldGroupsController>();
}

// Rolls the wheel until all is that large, or the part has found its place. What the hand has missed by is made up for.
void Zoom(LevelPlayer& player, float scale, float tolerance = 0.2f, const ScrollField* part = nullptr) {
  constexpr float unitsFromEndToEnd = 4.3f, stroke = 0.8f;
  const ScrollFieldGroupsController& slide = Slide(player);
  const float range = slide.zoomScaleRange.x - slide.zoomScaleRange.y;
  float missed = 0;
  for (int tries = 0; std::abs(slide.zoomScale - scale) > tolerance && tries < 20; ++tries) {
    if (part && part->Placed()) return;
    const float way = (slide.zoomScale - scale) / range * unitsFromEndToEnd;
    if (tries && std::abs(way) < stroke) missed += way;
    player.Try("Wheel", player.At("Wheel") + Vec2{0, Clamp(way + missed, -stroke, stroke)});
  }
}

// To the middle of the lens, and as large as on its card.
Move Find(const char* part) {
  return [=](LevelPlayer& player) {
    const ScrollField& field = *player.Thing(part).Get<ScrollField>();
    player.Wait(0.5f);
    Zoom(player, field.solution.z, 0.8f * field.maxSuccessScaleDelta, &field);
    for (int tries = 0; !field.Placed() && tries < 8; ++tries) {
      const Vec2 way = field.WayHome() * field.object().LocalScale().x;
      player.Try(part, player.At("Lens") + Unit(way) * std::min(Length(way), 3.5f));
    }
  };
}

void SeeWhatTheWheelDoes(LevelPlayer& player) { player.Wait(2.2f); }

void FindTheOthers(LevelPlayer& player) {
  for (const char* part : {"Bell's Body", "Bell's Stalk", "Iris"}) Find(part)(player);
}

const LevelSolution s_itLooksBack{"Pond Water",
                                  "ScrollFieldGroupsController_0",
                                  {SeeWhatTheWheelDoes, Find("Flea's Body"), Find("Flea's Legs"), FindTheOthers},
                                  true,  // a whole flea tells more than what looks back, and gives nothing away
                                  0};

struct PondWater : testing::Test, LevelPlayer {
  PondWater() : LevelPlayer("Pond Water") { SeeWhatTheWheelDoes(*this); }

  ScrollFieldGroupsController& slide = Slide(*this);
  const SpriteRenderer& Picture(const char* part) { return *Thing(part).GetInChildren<SpriteRenderer>(); }
};

TEST_F(PondWater, TheWheelRollsUpAndDownAndNoFasterThanItCan) {
  const auto& wheel = *Thing("Wheel").Get<RotateObject>();
  EXPECT_NEAR(slide.zoomScale, 1, 0.01f) << "it has come back";
  const float before = wheel.DeltaAngle();
  Drag("Wheel", At("Wheel") + Vec2{2, 0});
  EXPECT_NEAR(wheel.DeltaAngle(), before, 0.01f) << "sideways nothing happens";
  Drag("Wheel", At("Wheel") + Vec2{0, -0.4f});  // in eight frames
  EXPECT_NEAR(wheel.DeltaAngle() - before, -0.4f / 0.1f * 390 / 60, 0.5f);
  const float now = wheel.DeltaAngle();
  Drag("Wheel", At("Wheel") + Vec2{0, -4});
  EXPECT_NEAR(wheel.DeltaAngle() - now, -8 * 390.0f / 60, 0.5f);
  EXPECT_FLOAT_EQ(Thing("Disc").Rotation(), Thing("Axle").Rotation()) << "and what is seen of it goes along";
  for (int i = 0; i < 16; ++i) Drag("Wheel", At("Wheel") + Vec2{0, 2});
  EXPECT_NEAR(slide.zoomScale, slide.zoomScaleRange.y, 0.001f) << "there it stops";
}

TEST(PondWaterAtFirst, TheWheelStopsShowingOffOnceTheHandHasIt) {
  LevelPlayer player("Pond Water");
  player.Wait(0.4f);
  player.Point(player.At("Wheel"));
  player.Press();
  player.Frames(3);
  const float zoom = Slide(player).zoomScale;
  EXPECT_GT(std::abs(zoom - 1), 0.1f);
  player.Wait(1);
  EXPECT_EQ(Slide(player).zoomScale, zoom);
}

TEST_F(PondWater, PartsTakeColourInTheirPlace) {
  EXPECT_EQ(Picture("Flea's Body").sprite->name, "flea_body_pale");
  EXPECT_LT(Picture("Bell's Body").color.a, Picture("Flea's Body").color.a) << "its time has not come";
  Find("Flea's Body")(*this);
  EXPECT_EQ(Picture("Flea's Body").sprite->name, "flea_body");
  EXPECT_EQ(Picture("Flea's Legs").sprite->name, "flea_legs_pale");
  EXPECT_TRUE(Thing("Flea Card").IsActive());
  Find("Flea's Legs")(*this);
  const ScrollField& stalk = *Thing("Bell's Stalk").Get<ScrollField>();
  EXPECT_GT(std::abs(slide.zoomScale - stalk.solution.z), stalk.maxSuccessScaleDelta) << "that has a size of its own";
  Wait(3);
  EXPECT_FALSE(Thing("Flea Card").IsActive()) << "the next one has come";
  EXPECT_LT(Length(At("Bell Card") - At("Cards")), 0.01f);
}

TEST_F(PondWater, ShowsOnTheGlassWhatIsSoughtAndHidesWhatLooksBack) {
  auto shown = [&](const char* name) { return Picture(name).color.a; };
  EXPECT_GT(shown("Flea Lines"), 0.9f);
  EXPECT_EQ(shown("Bell Lines"), 0);
  Zoom(*this, 0.3f, 0.05f);
  EXPECT_EQ(shown("Mud") + shown("Haze"), 2);
  for (const char* part : {"Flea's Body", "Flea's Legs", "Bell's Body", "Bell's Stalk"}) Find(part)(*this);
  Wait(4);
  EXPECT_LT(shown("Flea Lines") + shown("Bell Lines") + shown("Mud") + shown("Haze"), 0.05f);
  EXPECT_GT(shown("Eye Lines"), 0.9f);
}

TEST_F(PondWater, DirtSlidesAndGrowsWithWhatIsSeen) {
  const SpriteRenderer& dirt = Picture("Smears");
  const Vec2 lens = Picture("Glass").WorldBounds().Size().xy();
  // Where in the dirt's picture a place of the lens lies, in pictures.
  auto under = [&](Vec2 place) {
    const float scale = dirt.object().LocalScale().x;
    return dirt.offset + (place * (1 / scale) + dirt.size * 0.5f) / dirt.sprite->Units();
  };
  const ScrollField& body = *Thing("Flea's Body").Get<ScrollField>();
  auto inLens = [&] { return (Picture("Flea's Body").object().Position() - Thing("Drop").Position()).xy(); };
  const Vec2 before = under(inLens());
  Drag("Lens", At("Lens") + Vec2{1, -0.7f});
  Zoom(*this, 1.5f);
  Wait(1);
  EXPECT_FALSE(body.Placed());
  EXPECT_LT(Length(under(inLens()) - before), 0.01f) << "the same speck lies on the same creature";
  EXPECT_LT(Length(dirt.WorldBounds().Size().xy() - lens), 0.01f);
}

// ---- Other days

// Where it is, as large as it is on its card, and from the largest to the smallest.
const DaySolution s_anotherDrop{"daily/levels/another_drop", [](LevelPlayer& player) {
                                  SeeWhatTheWheelDoes(player);
                                  for (int tries = 0; tries < 40 && player.Solution().empty(); ++tries) {
                                    const ScrollFieldGroup* sought = Slide(player).activeGroup;
                                    if (!sought) break;
                                    const auto part = std::ranges::find_if(
                                        sought->ScrollFields, [](const ScrollField* one) { return !one->Placed(); });
                                    if (part == sought->ScrollFields.end()) player.Wait(0.5f);
                                    else Find((*part)->object().name.c_str())(player);
                                  }
                                }};
const LevelStep s_page{"Another Drop", 1};

TEST(AnotherDrop, LiesOnAGlassThatGoesAlongAndCanBeTaken) {
  DayPlayer player("Another Drop", 1);
  SeeWhatTheWheelDoes(player);
  const ScrollField& drop = *player.Thing("Specks").Get<ScrollField>();
  const Vec2 glass = player.At("Glass Slide"), label = glass - Vec2{5.8f, 0};
  player.Drag(label, label + Vec2{0.5f, 0.8f});
  EXPECT_GT(drop.fieldPosition.x, 0.3f);
  const Vec2 way = player.At("Glass Slide") - glass;
  EXPECT_GT(way.x, 0.05f);
  EXPECT_GT(way.y, 0.1f);
}

TEST(AnotherDrop, IsAllThatTheMouseWheelEnlarges) {
  DayPlayer player("Another Drop", 1);
  SeeWhatTheWheelDoes(player);
  player.Point(player.At("Wheel"));
  const float before = Slide(player).zoomScale;
  player.hand.TurnWheel(3);
  player.Wait(0.5f);
  EXPECT_GT(Slide(player).zoomScale, before);
  EXPECT_FALSE(ZoomManager::Instance()->IsZoomed()) << "the view stays as it is";
}

TEST(AnotherDrop, HasPartsThatTheLensCanReachAndStraysOfOthers) {
  LevelPlayer player("");
  auto& days = DaysOf<Microscope_LevelRandomizer>("daily/levels/another_drop");
  for (int seed = 0; seed < 1000; ++seed) {
    SCOPED_TRACE(seed);
    Random random(seed);
    const WaterDrop drop = days.Draw(random);
    ASSERT_EQ(drop.creatures.size(), 3u);
    ASSERT_EQ(drop.strays.size(), 6u);
    for (const WaterDrop::Creature& creature : drop.creatures)
      for (const WaterDrop::Part& part : creature.parts) {
        ASSERT_LE(std::abs(part.at.x), drop.mostWay.x);
        ASSERT_LE(std::abs(part.at.y), drop.mostWay.y);
        for (const WaterDrop::Stray& stray : drop.strays) ASSERT_NE(stray.picture, part.layer.picture);
      }
  }
}

TEST(AnotherDrop, HoldsAsManyCreaturesAndStraysAsItIsTold) {
  for (const int creatures : {2, 4}) {
    SCOPED_TRACE(creatures);
    DayPlayer player;
    auto& ponds = Content::Get().GetTemplate("daily/levels/another_drop")->NeedInChildren<MicroscopeRandomizerData>();
    ponds.PhaseCount = creatures, ponds.DecoyCount = 8;
    player.Choose(FindLevel("Another Drop"));
    player.Begin(1);
    EXPECT_EQ(player.Thing("Strays").Children().size(), 8u);
    const Move solve = DaySolution::Of(*player.Level());
    solve(player);
    EXPECT_EQ(player.Solution(), "ScrollFieldGroupsController_0");
    EXPECT_EQ(Slide(player).scrollFieldGroups.size(), creatures);
  }
}

}  // namespace
