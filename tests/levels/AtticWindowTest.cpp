#include <set>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Content.h"
#include "engine/core/SceneObject.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/attic_window/ConnectingStar_DragObject.h"
#include "game/levels/attic_window/TelescopeLevel.h"
#include "game/levels/attic_window/Telescope_LevelRandomizer.h"
#include "game/levels/attic_window/VectorImageView.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DayPlayer.h"

namespace {

const TelescopeLevel& Window(LevelPlayer& player) { return *player.Level()->LevelTransform()->Get<TelescopeLevel>(); }

// As soon as the sky has brought it.
Move Place(std::string star, Vec2 gap) {
  return [=](LevelPlayer& player) {
    player.Until("it can be taken", [&] {
      const SceneObject* object = player.Level()->LevelTransform()->AtPath(star.substr(0, star.find(' ')));
      return object && object->IsActive() && player.Loose(star).TakesInput();
    });
    player.Put(star, gap);
  };
}

const LevelSolution s_threePictures{
    "Attic Window",
    "TelescopeDraggables_0",
    {Place("Boat Star 1", {1.65f, 0}), Place("Boat Star 2", {0, 4.15f}), Place("Cat Star 1", {2.55f, 2.9f}),
     Place("Cat Star 2", {-2.55f, 2.9f}), Place("Star Star 1", {4.1f, 1.85f}),
     [](LevelPlayer& player) { player.Touch("Our Cat"); }, Place("Star Star 2", {-4.1f, 1.85f})},
    false,
    1};

const LevelStep s_boat{"Attic Window", "boat", s_threePictures.Until(2), 1};
const LevelStep s_cat{"Attic Window", "cat", s_threePictures.Until(4), 1};

// Any star into any gap, as long as the sky brings some.
const DaySolution s_anotherSky{"daily/levels/another_sky", [](LevelPlayer& player) {
                                 for (int tries = 0; tries < 60 && player.Solution().empty(); ++tries) {
                                   const VectorImageView& view = Window(player).View();
                                   const std::vector<SceneObject*> gaps = view.OpenTargets();
                                   const auto star = std::ranges::find_if(
                                       view.PlaceableStars,
                                       [](const DragObject* loose) { return !loose->Placed() && loose->TakesInput(); });
                                   if (gaps.empty() || star == view.PlaceableStars.end()) player.Wait(0.5f);
                                   else player.Put((*star)->object().name, gaps.front()->Position().xy());
                                 }
                               }};
const LevelStep s_page{"Another Sky", 2};

struct AtticWindow : testing::Test, LevelPlayer {
  AtticWindow() : LevelPlayer("Attic Window") {}

  std::vector<LineRenderer*> Threads(const std::string& star) { return Thing(star).AllInChildren<LineRenderer>(); }
  std::vector<Vec2> Stars() {
    std::vector<Vec2> stars;
    for (const SceneObject* star : Window(*this).View().StarsContainer->Children())
      if (star->IsActive() && star->name == "Star") stars.push_back(star->Position().xy());
    return stars;
  }
};

TEST_F(AtticWindow, AStarInTheHandReachesOutForThoseThatItWouldJoin) {
  Point(At("Boat Star 1"));
  Press();
  Point({-6, -3.9f});
  Frames(5);
  EXPECT_TRUE(Threads("Boat Star 1").empty()) << "too far";
  const Color& glow = Thing("Glow").Get<SpriteRenderer>()->color;
  EXPECT_EQ(glow.a, 0);
  Point({-3.7f, 4});  // 3.7 units from the top of the mast
  Frames(5);
  ASSERT_EQ(Threads("Boat Star 1").size(), 3u);
  const LineRenderer& thread = *Threads("Boat Star 1").front();
  const float shine = thread.color.a, width = thread.startWidth;
  EXPECT_GT(width, 3 * Window(*this).View().LineWidth);
  EXPECT_LT(Length(At("Glow") - At("Boat Star 1")), 0.1f) << "and not where it belongs";
  const float& hum = Thing("Glow").Get<AudioSource>()->volume;
  Point({-0.3f, 4});
  Wait(0.7f);
  EXPECT_GT(thread.color.a, shine) << "nearer";
  EXPECT_LT(thread.startWidth, width / 2);
  EXPECT_GT(hum, 0.5f);
  Manager().Pause(true);
  Wait(1);
  EXPECT_LT(hum, 0.01f) << "while the game is paused";
  Manager().Pause(false);
  Release();
  Wait(1);
  EXPECT_TRUE(Loose("Boat Star 1").Placed());
  EXPECT_TRUE(Threads("Boat Star 1").empty()) << "they are the picture's now";
  EXPECT_EQ(glow.a, 0);
  EXPECT_LT(hum, 0.01f);
}

TEST_F(AtticWindow, AStarStaysWhereItIsLetGoAndCanBeTakenAgainAlsoFromAnother) {
  s_threePictures.moves[1](*this);
  const Vec2 hull{-1.65f, 0}, mast{0, 4.15f}, row{-3, 1.6f};
  for (const Vec2 place : {hull, mast, row}) {
    Try("Boat Star 1", place);
    Wait(2);
    EXPECT_LT(Length(At("Boat Star 1") - place), 0.3f);
    EXPECT_FALSE(Loose("Boat Star 1").Placed());
    EXPECT_EQ(Loose("Boat Star 1").isMisfit, place != row) << "it hangs askew, so that one sees both";
  }
  s_threePictures.moves[0](*this);
  EXPECT_TRUE(Loose("Boat Star 1").Placed());
}

TEST_F(AtticWindow, TheSameStarsAreSomethingElseUpsideDown) {
  EXPECT_EQ(Stars().size(), 5u);
  for (int i : {0, 1}) s_threePictures.moves[i](*this);
  Wait(0.5f);
  std::vector<Vec2> boat = Stars();
  EXPECT_EQ(boat.size(), 7u);
  const auto page = Level()->HintImages();
  EXPECT_EQ(page.size(), 1u) << "in the notebook, of the picture in play";
  Until("the sky has turned", [&] { return Thing("Cat").IsActive() && Loose("Cat Star 1").TakesInput(); });
  EXPECT_NEAR(Thing("Sky").LocalRotation(), 180, 0.01f);
  EXPECT_NE(Level()->HintImages(), page);
  const std::vector<Vec2> cat = Stars();
  ASSERT_EQ(cat.size(), boat.size());
  for (std::size_t i = 0; i < cat.size(); ++i) EXPECT_LT(Length(cat[i] + boat[i]), 0.01f) << i;
}

TEST_F(AtticWindow, AStarIsDrawnToItsPlaceFromNearby) {
  for (int i : {0, 1}) s_threePictures.moves[i](*this);
  Place("Cat Star 1", {1, 1.9f})(*this);
  Place("Cat Star 2", {-1, 1.9f})(*this);
  Until("the next picture comes", [&] { return Thing("Star").IsActive(); });
  Place("Star Star 1", {3.24f, -0.46f})(*this);  // below its point
  Until("threads have it all the same", [&] { return Loose("Star Star 1").Placed(); }, 1);
}

TEST_F(AtticWindow, TheLastStarGlittersInTheWaterBelowTheCatThatLiesOnIt) {
  for (int i = 0; i < 5; ++i) s_threePictures.moves[i](*this);
  const SceneObject& last = Thing("Star Star 2");
  EXPECT_FALSE(last.Get<Lamp>()->IsEnabled()) << "nor does it shine out from under it";
  const auto doubles = Thing("Mirror").Children();
  const auto glitters = std::ranges::find_if(doubles, [](const SceneObject* one) { return one->IsActive(); });
  ASSERT_NE(glitters, doubles.end());
  EXPECT_NEAR((*glitters)->Position().x, last.Position().x, 0.1f);

  Animator& tail = *Thing("Tail").Get<Animator>();
  Until("the tail dips into the water there", [&] { return tail.CurrentState().name == "Beckon"; }, 6);
  const Vec2 before = At("Star Star 2");
  Drag((*glitters)->Position().xy(), {-4.1f, 1.85f});
  Drag(before, {-4.1f, 1.85f});  // the cat climbs on, and has nothing in its paws
  EXPECT_LT(Length(At("Star Star 2") - before), 0.1f);
  Wait(1);
  Put("Star Star 2", {3, -1});
  EXPECT_TRUE(last.Get<Lamp>()->IsEnabled());
  Until("the cat is back", [&] { return Length(At("Our Cat") - Vec2{-6.1f, 1.5f}) < 0.01f; }, 9);
  EXPECT_EQ(Solution(), "");
}

TEST_F(AtticWindow, StarsOfALaterPictureCanBeLetGoAnywhere) {
  for (int i : {0, 1}) s_threePictures.moves[i](*this);
  Place("Cat Star 2", {-4.5f, -0.5f})(*this);
  Wait(1);
  EXPECT_NEAR(Thing("Cat Star 2").LocalScale().x, 1, 0.01f);
  for (int i : {2, 3}) s_threePictures.moves[i](*this);
  Until("the next picture comes", [&] { return Thing("Star").IsActive(); });
}

// ---- Which gaps are open

VectorImageData Chain(std::vector<bool> isMissing) {  // one star beside the other
  VectorImageData image;
  for (int i = 0; i < static_cast<int>(isMissing.size()); ++i) {
    image.Nodes.push_back({.id = i, .pos = {static_cast<float>(i), 0}, .displace = isMissing[i]});
    if (i > 0) image.Lines.push_back({i, i - 1});
  }
  return image;
}
std::string Gaps(const VectorImageData& image) {  // * a star, o an open gap, x one that has to wait
  std::string all;
  for (const VectorImageData::Node& node : image.Nodes)
    all += !node.displace                             ? (image.IsNodeOnVisibleLine(node) ? '*' : ' ')
           : image.CanNodeConnectToVisibleLines(node) ? 'o'
                                                      : 'x';
  return all;
}

TEST(StarPictures, OpenTheirGapsOnlyBesideVisibleLines) {
  VectorImageData image = Chain({false, false, true, false, true, true, true, false});
  EXPECT_EQ(Gaps(image), "**o xxx ");
  image.SetNodePlaced(2);
  EXPECT_EQ(Gaps(image), "****oxx ");
  image.SetNodePlaced(4);
  EXPECT_EQ(Gaps(image), "******o ") << "the star beside it comes along";
  image.SetNodePlaced(6);
  EXPECT_EQ(Gaps(image), "********");
}

TEST(StarPictures, LeaveTheSameGapAtBothEndsOfALine) {
  const auto [from, to] = VectorImageData::DrawnPart({0, 0}, {10, 0}, {0.8f, 0.8f});
  EXPECT_NEAR(from.x, 1, 1e-5f);
  EXPECT_NEAR(to.x, 9, 1e-5f);
  const auto whole = VectorImageData::DrawnPart({0.3f, 0.7f}, {10, 0}, {1, 1});
  EXPECT_EQ(whole.first, (Vec2{0.3f, 0.7f}));
  EXPECT_EQ(whole.second, (Vec2{10, 0}));
}

TEST(AtticWindowAnew, AStarThatBeginsOverAnotherStaysThere) {
  LevelPlayer player("");
  auto& level = *Content::Get().GetTemplate("house_at_sea/levels/attic_window")->Get<TelescopeLevel>();
  StarrySky::Round& boat = level.layout.rounds[0];
  const Vec2 below = std::ranges::find(boat.image.Nodes, false, &VectorImageData::Node::displace)->pos;
  boat.placeableStars[0] = below;
  player.Begin("Attic Window");
  player.Wait(3);
  EXPECT_LT(Length(player.At("Boat Star 1") - below), 0.1f);
}

// ---- Other days

TEST(AnotherSky, LacksStarsThatHaveNeighboursAndGivesNoGapAway) {
  LevelPlayer player("");
  auto& days = DaysOf<Telescope_LevelRandomizer>("daily/levels/another_sky");
  for (int seed = 0; seed < 1000; ++seed) {
    SCOPED_TRACE(seed);
    Random random(seed);
    const StarrySky sky = days.Draw(random);
    std::set<std::string> names;
    for (const auto& [image, loose] : sky.rounds) {
      names.insert(image.ImageName);
      ASSERT_EQ(std::ranges::count_if(image.Nodes, &VectorImageData::Node::displace), std::ssize(loose));
      ASSERT_GE(loose.size(), 2u);
      for (const VectorImageData::Node& star : image.Nodes) {
        for (const VectorImageData::Node* beside : image.GetConnectedNodes(star))
          ASSERT_FALSE(star.displace && beside->displace) << image.ImageName << " " << star.id;
        for (const Vec2 at : loose) ASSERT_GE(Length(star.pos - at), 1.19f) << image.ImageName << " " << star.id;
      }
      for (const Vec2 at : loose) ASSERT_TRUE(std::abs(at.x) < 6 && std::abs(at.y) < 3.4f) << "out of the window";
    }
    ASSERT_EQ(names.size(), 3u);
  }
}

}  // namespace
