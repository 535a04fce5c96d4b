#include <cmath>
#include <set>
#include <sstream>

#include "engine/render/Camera.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/dewy_web/FlyPaths.h"
#include "game/levels/dewy_web/Fly_DragObject.h"
#include "game/levels/dewy_web/SpiderWebLevel.h"
#include "game/levels/dewy_web/SpiderWeb_LevelRandomizer.h"
#include "game/levels/dewy_web/WebModel.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DayPlayer.h"

namespace {

// A fly doesn't wait for the hand.
Move Catch(int number) {
  return [=](LevelPlayer& player) {
    const std::string fly = "Fly " + std::to_string(number), target = "Target_" + std::to_string(number);
    player.Until("it comes", [&] { return player.Thing(fly).IsActive() && std::abs(player.At(fly).x) < 8; });
    for (int tries = 0; tries < 20 && !player.Loose(fly).Placed(); ++tries) player.Try(fly, player.At(target));
    EXPECT_TRUE(player.Loose(fly).Placed()) << fly;
  };
}

const LevelSolution s_opposite{
    "Dewy Web", "Draggables_0", {Catch(1), Catch(3), Catch(2), Catch(4), Catch(5), Catch(6)}};

const DaySolution s_anotherWeb{"daily/levels/another_web", [](LevelPlayer& player) {
                                 const auto& web = *player.Level()->LevelTransform()->Get<SpiderWebLevel>();
                                 const int flies = static_cast<int>(web.Flies().size());
                                 for (int fly = 1; fly <= flies; ++fly) Catch(fly)(player);
                               }};
const LevelStep s_page{"Another Web", 2};

struct DewyWeb : testing::Test, LevelPlayer {
  DewyWeb() : LevelPlayer("Dewy Web") { Wait(4); }  // until the wheel has come to rest

  const SpiderWebLevel& web = *Level()->LevelTransform()->Get<SpiderWebLevel>();
  std::string InTheAir() {
    std::string flies;
    for (const Fly_DragObject* fly : web.Flies())
      if (fly->object().IsActive() && !fly->Placed()) flies += fly->object().name.substr(4);
    return flies;
  }
};

TEST_F(DewyWeb, TwoFlyAtATimeAndTheGoldenOneAlone) {
  EXPECT_EQ(InTheAir(), "12");
  Catch(2)(*this);
  EXPECT_EQ(InTheAir(), "13");
  Catch(3)(*this);
  Catch(4)(*this);
  EXPECT_EQ(InTheAir(), "15");
  Catch(5)(*this);
  EXPECT_EQ(InTheAir(), "1") << "the golden one waits";
  EXPECT_FALSE(Thing("Spider").IsActive());
  Catch(1)(*this);
  EXPECT_EQ(InTheAir(), "6");
}

TEST_F(DewyWeb, EachSitsAcrossTheHubFromItsDoubleAndNowhereElse) {
  const Vec2 sits = At("Double 1"), across = sits * -1;
  for (const Vec2 wrong : {Vec2{across.x, sits.y}, Vec2{sits.x, across.y}, sits + Vec2{1.2f, 0}}) {
    Try("Fly 1", wrong);
    Wait(0.5f);
    EXPECT_FALSE(Loose("Fly 1").Placed()) << testing::PrintToString(wrong);
    EXPECT_GT(Length(At("Fly 1") - wrong), 0.3f) << "it flies on";
  }
  Catch(1)(*this);
  Wait(1);
  EXPECT_LT(Length(At("Fly 1") + At("Double 1")), 0.1f);
  EXPECT_NEAR(std::abs(ShorterTurn(Thing("Fly 1").Rotation(), Thing("Double 1").Rotation())), 180, 1);
  EXPECT_EQ(Thing("Fly 1").Get<SpriteRenderer>()->sprite, Thing("Double 1").Get<SpriteRenderer>()->sprite);
}

TEST_F(DewyWeb, FliesGoOnUnderTheHandAndCanBeCaughtThereAtAnyTime) {
  Wait(3);  // until it has come to where it circles
  const Vec2 hand = At("Fly 1");
  Point(hand);
  float most = 0;
  for (int i = 0; i < 300; ++i) Frames(1), most = std::max(most, Length(At("Fly 1") - hand));
  EXPECT_GT(most, 0.9f);
  for (int tries = 0; tries < 5; ++tries) {
    Wait(0.7f);
    Try("Fly 1", {0, -4.8f});
    EXPECT_TRUE(Loose("Fly 1").wasInteractedWith);
  }
}

TEST_F(DewyWeb, WhoeverSitsOppositeMindsAWrongFly) {
  const Vec2 seat = At("Double 2") * -1;
  const SceneObject& opposite = Thing("Double 2");
  const float sits = opposite.Rotation();
  Try("Fly 1", seat);
  const Vec2 fly = At("Fly 1");
  float most = 0;
  for (int i = 0; i < 30; ++i) Frames(1), most = std::max(most, std::abs(ShorterTurn(sits, opposite.Rotation())));
  EXPECT_GT(most, 10);
  EXPECT_GT(Length(At("Fly 1") - fly), 0.5f) << "it flies on";
}

TEST_F(DewyWeb, WhoeverSitsAloneWeighsTheWheelDown) {
  for (const int next : {1, 2, 3, 4}) {
    Catch(next)(*this);
    Wait(2);
    Vec2 weight;
    for (int fly = 1; fly <= 5; ++fly)
      if (!Loose("Fly " + std::to_string(fly)).Placed()) weight += At("Double " + std::to_string(fly));
    EXPECT_NEAR(weight.x, 0, 0.05f);
    EXPECT_LT(weight.y, -1);
  }
}

TEST_F(DewyWeb, AFlyBlowsAKissToWhereItWantsItsDouble) {
  const Vec2 sits = At("Double 2");
  Point(sits), Press(), Release();
  Until("a kiss flies", [&] { return Thing("Web").Child("Kiss(Clone)"); });
  SceneObject& kiss = *Thing("Web").Child("Kiss(Clone)");
  Vec2 last;
  Until("it has arrived", [&, kiss = Ref(&kiss)] { return !kiss || (last = kiss->Position().xy(), false); }, 2);
  EXPECT_LT(Length(last + sits), 0.2f);
}

TEST_F(DewyWeb, ADropShowsTheYardWhereverThatIsDrawn) {
  SceneObject& drop = *Thing("Drop 1").Child("Drop");
  const auto& lens = *drop.Child("Lens")->Get<SpriteMask>();
  auto& yard = *drop.Child("Yard")->Get<SpriteRenderer>();
  for (const int order : {20, 300}) {
    yard.sortingOrder = order;
    Frames(2);
    EXPECT_TRUE(lens.Cuts({yard.sortingLayer, order}));
    EXPECT_FALSE(lens.Cuts({yard.sortingLayer, order + 1})) << "what lies over it stays whole";
  }
}

TEST_F(DewyWeb, EachPathIsFlownOnceBeforeAnyIsFlownAgain) {
  for (int seed = 0; seed < 50; ++seed) {
    Random random(seed);
    const Web drawn = web.Draw(random);
    std::set<int> paths;
    for (int i = 0; i < web.FlyPaths->PathCount(); ++i) paths.insert(drawn.flies[i].path);
    EXPECT_EQ(static_cast<int>(paths.size()), web.FlyPaths->PathCount()) << seed;
  }
}

TEST_F(DewyWeb, FliesComeInFromTheSideNeverFasterThanTheyCan) {
  Camera::screen = {2560, 1080};
  Catch(1)(*this);
  Vec2 before = At("Fly 3");
  EXPECT_GT(std::abs(before.x), 10) << "it appears in full view";
  for (int i = 0; i < 300; ++i) {
    Frames();
    const Vec2 now = At("Fly 3");
    ASSERT_LE(Length(now - before), web.FlyMoveSpeedRange.y / 60 + 0.001f);
    before = now;
  }
  EXPECT_LT(std::abs(before.x), 8.9f) << "it can be seen";
}

TEST(WebModel, ThreadsHangFromSpokeToSpokeAsSlackAsTheyAre) {
  struct Case {
    float taughtness, middle;  // how far out the middle of a thread lies
  };
  const float chord = std::cos(kPi / 8);
  for (const Case& c : {Case{1, chord}, Case{0, 2 * chord - 1}}) {
    World world;
    auto& web = *NewObject("Web")->Add<WebModel>();
    web.WebRingCount = 1;
    web.WebRings = {{.radius = 1, .taughtness = c.taughtness}};
    const int count = web.GetRingSegmentNodeCount(0, 3);
    EXPECT_EQ(count, 33);
    EXPECT_NEAR(Length(web.GetWebNode(0, 3, count / 2).localPos), c.middle, 0.001f);
    EXPECT_LT(Length(web.GetWebNode(0, 3, count - 1).localPos - web.GetWebNode(0, 4, 0).localPos), 0.001f);
    EXPECT_GT(web.GetWebNode(0, 0, 0).localPos.x, 0) << "by the clock, from the top";
  }
}

// ---- Other days

struct AnotherWeb : testing::Test, LevelPlayer {
  AnotherWeb() : LevelPlayer("") {}
  SpiderWeb_LevelRandomizer& days = DaysOf<SpiderWeb_LevelRandomizer>("daily/levels/another_web");
};

TEST_F(AnotherWeb, HasRoomForEachFlyAndOppositeForItsDouble) {
  std::set<std::size_t> counts;
  std::set<std::string> vehicles;
  for (int seed = 0; seed < 1000; ++seed) {
    SCOPED_TRACE(seed);
    Random random(seed);
    const Web web = days.Draw(random);
    counts.insert(web.flies.size());
    vehicles.insert(web.vehicle.parts[0]->name);
    std::vector<Vec2> seats{{0, 0}};  // of the golden one
    std::set<std::string> coats;
    for (std::size_t i = 0; i + 1 < web.flies.size(); ++i) {
      const Web::Fly& fly = web.flies[i];
      for (const Vec2 seat : {fly.at, fly.at * -1}) {
        for (const Vec2 other : seats) ASSERT_GT(Length(seat - other), 1.1f) << "they overlap";
        seats.push_back(seat);
      }
      coats.insert(fly.body->name);
      for (std::size_t other = i + 1; other < web.flies.size(); ++other)
        ASSERT_FALSE(Same(fly.color, web.flies[other].color)) << "who is whose double?";
    }
    ASSERT_EQ(coats.size() + 1, web.flies.size());
  }
  EXPECT_EQ(counts, (std::set<std::size_t>{5, 6, 7}));
  EXPECT_EQ(vehicles.size(), 4u);
}

// Saved days hold a seed.
TEST_F(AnotherWeb, IsTheSameForeverForASeed) {
  Random random(7);
  std::ostringstream web;
  for (const Web::Fly& fly : days.Draw(random).flies)
    web << (fly.body ? fly.body->name : "golden") << " " << std::lround(fly.at.x * 10) << " "
        << std::lround(fly.at.y * 10) << ", ";
  EXPECT_EQ(
      web.str(),
      "fly_heart 2 -31, fly_zigzag 20 -24, fly_slanting 10 15, fly_star 17 7, fly_dots 12 -14, fly_stripes -30 8, "
      "golden 0 0, ");
}

}  // namespace
