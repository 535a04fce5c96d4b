#include <set>

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/interludes/cat/CatSwipe.h"
#include "game/levels/crumb_street/BreadTags.h"
#include "game/levels/crumb_street/BreadTags_LevelRandomizer.h"
#include "game/levels/crumb_street/CrumbStreet.h"
#include "game/levels/crumb_street/StreetLevel.h"
#include "game/mechanics/peeling/RemovableObject.h"
#include "game/mechanics/peeling/Removables.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DayPlayer.h"
#include "tests/levels/Thoughts.h"

namespace {

Move Beside(const char* house, int place) { return Put(house, {2.7f * place - 5.4f, -0.92f}); }

const LevelSolution s_street{
    "Crumb Street", "CrumbStreet_0", {Beside("Mill", 1), Beside("Barn", 0), Beside("Bakery", 2), Beside("Shop", 3)}};

// Out over the nearest edge.
void BrushAwayCrumbs(LevelPlayer& player) {
  for (int round = 0; round < 3; ++round)  // one may lie on another
    for (const RemovableObject* crumb : player.Level()->LevelTransform()->AllInChildren<RemovableObject>()) {
      const Vec2 at = crumb->object().Position().xy();
      player.Drag(at, {at.x, at.y > 0 ? 4.7f : -4.7f});
      player.Wait(0.6f);
    }
}

void LineUpHouses(LevelPlayer& player) {
  const auto& street = *player.Level()->LevelTransform()->Get<CrumbStreet>();
  for (std::size_t i = 0; i < street.dragObjects->size() && !street.IsSolved; ++i) {
    player.Drag((*street.dragObjects)[i]->SelectionPoint(), street.targetGroups[0]->Children().at(i)->Position().xy());
    player.Wait(0.6f);
  }
}

const DaySolution s_moreCrumbs{"daily/levels/more_crumbs", [](LevelPlayer& player) {
                                 BrushAwayCrumbs(player);
                                 LineUpHouses(player);
                               }};

const LevelStep s_anotherStreet{"More Crumbs", 2, "1", 0.4f};

struct Street : testing::Test {
  LevelPlayer player{"Crumb Street"};

  std::string Doing(const char* house) {  // the arm of that house
    player.Wait(1.5f);
    return player.Thing(house).Child("Notches")->GetInChildren<Animator>()->CurrentState().name;
  }
};

TEST_F(Street, KnocksAtWallsAndGivesThroughWindows) {
  EXPECT_EQ(Doing("Barn"), "Waits");  // at the bakery's wall
  Beside("Mill", 3)(player);
  EXPECT_EQ(Doing("Barn"), "Gives") << "also before they have found their places";
  Beside("Mill", 4)(player);
  EXPECT_EQ(Doing("Barn"), "Waits");
  EXPECT_EQ(Doing("Mill"), "Holds") << "there is nobody";
}

TEST_F(Street, TurnsRoundWhereItRunsFromTheRight) {
  for (const Move& move : {Beside("Barn", 4), Beside("Mill", 3)}) {
    EXPECT_EQ(player.Solution(), "");
    move(player);
  }
  EXPECT_EQ(player.Solution(), "CrumbStreet_0");
  EXPECT_EQ(Doing("Barn"), "Gives");
  EXPECT_LT(player.Thing("Barn").Child("Notches")->Children().at(0)->Position().x, player.At("Barn").x)
      << "to the left";
}

TEST_F(Street, ThinksOfWhatItNeedsWhereItStandsBySize) {
  player.Wait(6);
  EXPECT_FALSE(SomebodyThinks(player)) << "nothing has been moved";
  Beside("Barn", 1)(player);
  player.Until("somebody thinks", [&] { return SomebodyThinks(player); });
}

TEST_F(Street, LeavesNoHouseOnTheTable) {
  player.Drag("Shop", {7.5f, 4});
  player.Wait(1);
  EXPECT_TRUE(player.Loose("Shop").InsideTarget());
  EXPECT_NEAR(player.At("Shop").y, -0.92f, 0.01f);
}

TEST_F(Street, CarriesAHouseAllTheWayHoweverFastTheHandIs) {
  for (const float to : {5.4f, -5.4f}) {
    const Vec2 roof = player.Loose("Shop").SelectionPoint();
    player.hand.MoveMouse(Player::OnScreen(roof));
    player.Frames(1);
    player.hand.PressMouse();
    for (const float x : {(roof.x + to) / 2, to}) player.hand.MoveMouse(Player::OnScreen({x, roof.y}));
    player.hand.ReleaseMouse();  // in the same frame
    player.Wait(1);
    EXPECT_NEAR(player.At("Shop").x, to, 0.1f);
  }
}

TEST_F(Street, TakesAHouseByItsArm) {
  const SceneObject& arm = *player.Thing("Shop").Child("Notches")->Children().at(0);
  player.Point(arm.Position().xy());
  player.Press();
  EXPECT_TRUE(player.Loose("Shop").isBeingHeld);
  const Vec2 stood = player.At("Shop");
  player.Wait(0.5f);
  player.Release();
  player.Wait(0.5f);
  EXPECT_LT(Length(player.At("Shop") - stood), 0.1f) << "who only presses moves no house";
}

// ---- Rows that other levels could have

struct Row : Street {
  using Size = BreadTagsRandomizerData::BreadTagSizeType;
  using Side = BreadTag::FeatureSideType;
  using Height = BreadTag::FeatureHeightType;

  BreadTagsRandomizerData& data = *player.Level()->LevelTransform()->Get<BreadTagsRandomizerData>();
  BreadTags& row = *player.Level()->LevelTransform()->GetInChildren<BreadTags>();
  const Template arm = data.NotchMasks[0].notchPrefab;

  BreadTag::SetupDetails Tag(Size size, std::vector<std::pair<Side, Height>> notches = {}) {
    BreadTag::SetupDetails details{.size = size};
    for (auto [side, height] : notches)
      details.features.push_back({.side = side, .height = height, .offsetPrefab = {arm, {}}});
    return details;
  }
  static std::vector<SceneObject*> Cuts(const BreadTag& tag) { return tag.Indents->Children(); }
};

TEST_F(Row, StandsInTheMiddleOnOneLine) {
  data.RowPositionScreenNormal = 0.5f;
  const auto tags = row.Init(data, {Tag(Size::Small), Tag(Size::Huge), Tag(Size::Medium)});
  ASSERT_EQ(tags.size(), 3u);
  for (int i = 0; i < 3; ++i) {
    const Bounds bounds = tags[i]->Outline().WorldBounds();
    EXPECT_NEAR(bounds.centre.x, 2.7f * (i - 1), 1e-4f);
    EXPECT_NEAR(bounds.Min().y, 0, 1e-4f);
    EXPECT_TRUE(Cuts(*tags[i]).empty());
  }
  EXPECT_EQ(tags[1]->object().Get<DragObject>()->snapEvent, DragObject::SnapType::Hover);
  EXPECT_EQ(tags[2]->object().Get<DragObject>()->snapEvent, DragObject::SnapType::Drop);
}

TEST_F(Row, IsCutWhereTheNeighboursReachIn) {
  const auto tags = row.Init(data, {Tag(Size::Large, {{Side::Right, Height::Mid}}), Tag(Size::Large),
                                    Tag(Size::Large, {{Side::Left, Height::Top}, {Side::Left, Height::Top}})});
  const SceneObject& notch = *tags[0]->Notches->Children().at(0);
  EXPECT_EQ(notch.name, "BreadTag 1 (Large): Mid-Right-Notch");
  ASSERT_EQ(Cuts(*tags[1]).size(), 2u) << "one side has one notch at each height";
  const SceneObject &first = *Cuts(*tags[1])[0], &second = *Cuts(*tags[1])[1];
  EXPECT_LT(Length(first.Position().xy() - notch.Position().xy()), 1e-4f);
  EXPECT_EQ(first.LocalScale().x, -data.IndentScale);
  EXPECT_EQ(second.LocalScale().x, data.IndentScale);
  EXPECT_GT(second.Position().y, first.Position().y);

  const Vec2 inTag = first.LocalPosition().xy();
  tags[1]->object().SetPosition({3, 2, 0});
  EXPECT_EQ(first.LocalPosition().xy(), inTag) << "it travels with the tag";
}

TEST_F(Row, DoesWithoutWhatHasNoTemplate) {
  BreadTag::SetupDetails bare = Tag(Size::Small);
  bare.features.emplace_back();
  data.NotchMasks.clear();
  const auto tags = row.Init(data, {bare, Tag(Size::Small, {{Side::Left, Height::Bot}})});
  EXPECT_TRUE(tags[0]->Notches->Children().empty());
  EXPECT_TRUE(Cuts(*tags[0]).empty());
  EXPECT_EQ(tags[1]->Notches->Children().size(), 1u);
}

// ---- Other days

TEST(AnotherStreet, HasAHandBetweenAnyTwoNeighbours) {
  LevelPlayer player("");
  auto& days = DaysOf<BreadTags_LevelRandomizer>("daily/levels/more_crumbs");
  using Side = BreadTag::FeatureSideType;
  int trapped = 0;
  for (int seed = 0; seed < 2000; ++seed) {
    SCOPED_TRACE(seed);
    Random random(seed);
    const std::vector<Neighbourhood::House> houses = days.Draw(random).houses;
    std::vector<int> hands(houses.size() - 1);
    std::set<const Sprite*> goods;
    for (std::size_t i = 0; i < houses.size(); ++i) {
      for (const Neighbourhood::Hand& hand : houses[i].hands) {
        const bool isToTheRight = hand.side == Side::Right;
        ++hands.at(isToTheRight ? i : i - 1);
        ASSERT_LE(houses[i].size, houses[isToTheRight ? i + 1 : i - 1].size) << "the lower one reaches out";
        goods.insert(&*hand.good);
      }
    }
    ASSERT_EQ(hands, std::vector<int>(hands.size(), 1));
    ASSERT_GE(goods.size(), hands.size() - 1);
    trapped += goods.size() < hands.size();
  }
  EXPECT_GT(trapped, 1000) << "on most days two want the same, and only one hand is at the right height";
}

TEST(AnotherStreet, DrawsInArmsThatNobodyCanTakeFrom) {
  using Height = BreadTag::FeatureHeightType;
  for (const Height height : {Height::Bot, Height::Top}) {
    DayPlayer player("More Crumbs");
    const SceneObject& level = *Content::Get().GetTemplate("daily/levels/more_crumbs");
    for (auto& arms : level.GetInChildren<BreadTagsRandomizerData>()->NotchSets) arms.height = height;
    player.Begin(3);
    EXPECT_FALSE(player.Level()->LevelTransform()->Get<CrumbStreet>()->gifts.empty());
  }
}

TEST(AnotherStreet, TellsACatWhatToSwipe) {
  DayPlayer player("More Crumbs");
  NewObject("Cat", &*Content::Get().GetTemplate("daily/levels/more_crumbs"))->Add<CatSwipe>();
  player.Begin(3);
  const SceneObject& level = *player.Level()->LevelTransform();
  EXPECT_EQ(level.GetInChildren<CatSwipe>()->swipeObjects.size(), level.Get<CrumbStreet>()->dragObjects->size());
}

TEST(AnotherStreet, AStrokeSendsACrumbOffAndWhoLivesThereEatsWhatComesNear) {
  DayPlayer player("More Crumbs", 3);
  const StreetLevel& level = *player.Level()->LevelTransform()->Get<StreetLevel>();
  const Vec2 mouth = level.dweller->object().Position().xy(), free{-4.5f, -1.8f};
  auto brush = [&](int number, Vec2 way) {
    RemovableObject& crumb = *level.crumbs->removableObjects[number];
    crumb.object().SetPosition(Vec3(free));
    player.Drag(free, free + way);
    player.Until("it has gone", [&] { return !crumb.object().IsActive(); }, 1);
    EXPECT_TRUE(crumb.Placed());
    return Length(crumb.object().Position().xy() - mouth);
  };
  EXPECT_GT(brush(0, {1, 0.2f}), 3);
  EXPECT_LT(brush(1, mouth + Vec2{-0.5f, 1.2f} - free), 0.1f);
}

TEST(AnotherStreet, WaitsForItsLastCrumbWhichHops) {
  DayPlayer player("More Crumbs", 3);
  constexpr Vec2 onTheBread{0, -4.2f};
  const std::vector<RemovableObject*> crumbs = player.Level()->LevelTransform()->AllInChildren<RemovableObject>();
  SceneObject& last = crumbs.back()->object();
  for (RemovableObject* crumb : crumbs)
    if (crumb != crumbs.back()) crumb->RemoveObject({1, 0});
  last.SetPosition(Vec3(onTheBread));
  LineUpHouses(player);
  ASSERT_TRUE(player.Level()->LevelTransform()->Get<CrumbStreet>()->IsSolved);
  player.Until("it hops", [&] { return last.Position().y > onTheBread.y + 0.2f; }, 4);
  EXPECT_EQ(player.Solution(), "");
  player.Wait(1);
  BrushAwayCrumbs(player);
  player.Until("it is solved", [&] { return player.Solution() == "CrumbStreet_0"; }, 3);
}

// It looks like a part of the bread there.
TEST(AnotherStreet, WhoLivesThereEatsTheLastCrumbThatLiesBesideIt) {
  DayPlayer player("More Crumbs", 3);
  const StreetLevel& level = *player.Level()->LevelTransform()->Get<StreetLevel>();
  const auto& crumbs = level.crumbs->removableObjects;
  for (RemovableObject* crumb : crumbs)
    if (crumb != crumbs.back()) crumb->RemoveObject({1, 0});
  crumbs.back()->object().SetPosition(level.dweller->object().Position() + Vec3(-0.6f, -0.1f));
  LineUpHouses(player);
  player.Until("it is solved", [&] { return player.Solution() == "CrumbStreet_0"; }, 3);
}

}  // namespace
