#include "engine/maths/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Pixels.h"
#include "engine/render/Sprite.h"
#include "game/behaviours/scenery/AreaPopulator.h"
#include "game/behaviours/scenery/Bezier.h"
#include "game/behaviours/scenery/PositionRandomizer.h"
#include "game/behaviours/scenery/Scatter.h"
#include "game/behaviours/scenery/Spacer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Framing.h"
#include "tests/game/input/Table.h"

namespace {

struct Scenery : testing::Test {
  World world;
  Physics physics;
};

TEST_F(Scenery, PegsAreSpreadAlongTheirLine) {
  SceneObject& line = *NewObject("Line");
  auto& spacer = *line.Add<Spacer>();
  spacer.startPoint = {-1, 2};
  spacer.endPoint = {9, 2};
  auto places = [&] {
    spacer.ApplySpacing();
    std::vector<float> places;
    for (const SceneObject* peg : line.Children()) places.push_back(peg->LocalPosition().x);
    return places;
  };
  using Places = std::vector<float>;
  for (float width : {1, 2, 1}) NewObject("Peg", &line)->Add<BoxCollider>()->SetSize({width, 1});
  EXPECT_EQ(places(), Places({-1, 4, 9}));
  EXPECT_EQ(line.Children()[0]->LocalPosition().y, 2);
  spacer.distributeSpaceBetween = true;
  EXPECT_EQ(places(), Places({-0.5f, 4, 8.5f}));

  spacer.distributeSpaceBetween = false;
  spacer.insetStart = 2;
  NewObject("Shadow", &line)->tag = "Shadow";
  EXPECT_EQ(places(), Places({1, 5, 9, 9}));
  while (line.Children().size() > 1) DestroyNow(line.Children().back());
  EXPECT_EQ(places(), Places({1})) << "alone";
}

TEST_F(Scenery, AThreadKnowsWhereABeadIsNearest) {
  auto& thread = *NewObject("Thread")->Add<Bezier>();
  for (Vec2 at : {Vec2{-4, 0}, {-4, 4}, {4, 4}, {4, 0}}) {
    thread.controlPoints.push_back(NewObject("Point", &thread.object()));
    thread.controlPoints.back()->SetLocalPosition(at);
  }
  auto *bead = NewObject("Bead")->Add<DragObject>(), *other = NewObject("Other")->Add<DragObject>();
  thread.objectToReference = bead;
  world.Frame(1 / 60.0f);
  ASSERT_EQ(thread.pathPoints.size(), 21u);
  EXPECT_EQ(thread.pathPoints[0], Vec2(-4, 0));
  EXPECT_EQ(thread.pathPoints[10], Vec2(0, 3));
  EXPECT_EQ(thread.pathPoints[20], Vec2(4, 0));

  bead->object().SetPosition({0.1f, 5});
  GameEventManager::AddGameEvent<GameEvent_ObjectIsMoving>({.LevelObject = other});
  EXPECT_EQ(thread.closestPoint, Vec2());
  GameEventManager::AddGameEvent<GameEvent_ObjectIsMoving>({.LevelObject = bead});
  EXPECT_EQ(thread.closestPoint, Vec2(0, 3));

  const std::vector<Vec2> corners{{0, 0}, {1, 1}, {2, 3}, {3, 2}, {9, 9}};
  EXPECT_EQ(Bezier::GetPointOnSpline(0, corners), corners[1]);
  EXPECT_EQ(Bezier::GetPointOnSpline(0.5f, corners), corners[2]);
  EXPECT_EQ(Bezier::GetPointOnSpline(1, corners), corners[3]);
}

TEST_F(Scenery, CrumbsFallAroundTheCornersOfAGrid) {
  SceneObject &crumb = *NewObject("Crumb", &world.Shelf()), &tray = *NewObject("Tray");
  tray.SetPosition({5, 1});
  auto& scatter = *tray.Add<Scatter>();
  scatter.fieldSize = {8, 3};
  scatter.numCells = {4, 3};
  scatter.scatterObjects = {{&crumb}, {&crumb}};
  scatter.scaleVariation = {0.5f, 0.8f};
  TheRandom = Random(7);
  world.Frame(1 / 60.0f);
  ASSERT_EQ(tray.Children().size(), 12u);
  const SceneObject& sixth = *tray.Children()[5];
  EXPECT_TRUE(Rect::Around({3, 0.5f}, {2, 1}).Contains(sixth.Position().xy()));
  EXPECT_TRUE(sixth.LocalScale().x >= 0.5f && sixth.LocalScale().x <= 0.8f);
  const int next = TheRandom.Int(0, 1 << 30);
  TheRandom = Random(7);
  for (int draws = 0; draws < 12 * 4; ++draws) TheRandom.Unit();
  EXPECT_EQ(TheRandom.Int(0, 1 << 30), next);
}

struct Meadow : Scenery {
  AreaPopulator& field = *Made();
  const std::vector<SceneObject*>& Flowers() { return field.object().Children(); }

  static AreaPopulator* Made() {
    SceneObject& object = *NewObject("Field");
    object.SetActive(false);
    auto* field = object.Add<AreaPopulator>();
    field->Dimensions = {10, 5};
    field->GridSize = {20, 10};
    field->Sprites = {std::make_shared<Sprite>("daisy", Pixels(4, 4)),
                      std::make_shared<Sprite>("clover", Pixels(4, 4))};
    field->Colors = {Color::Hex(0xff0000, 0), Color::Hex(0x0000ff, 0)};
    return field;
  }
  std::string Look() {
    std::string look;
    for (const SceneObject* flower : Flowers()) {
      const auto& picture = *flower->Get<SpriteRenderer>();
      for (float value : {flower->LocalPosition().x, flower->LocalPosition().y, flower->LocalRotation(),
                          flower->LocalScale().x, picture.color.r})
        look += std::to_string(value) + " ";
      look += picture.sprite->name + "\n";
    }
    return look;
  }
};

TEST_F(Meadow, IsStrewnAlikeForTheSameSeed) {
  TheRandom = Random(7);
  field.object().SetActive(true);
  ASSERT_EQ(Flowers().size(), 200u);
  EXPECT_EQ(Flowers()[23]->name, "[3, 1]");
  const Vec3 place = Flowers()[23]->LocalPosition();
  EXPECT_TRUE(Rect({-3.45f, -1.95f}, {-3.3f, -1.8f}).Contains(place.xy())) << place.x << ", " << place.y;
  EXPECT_EQ(Flowers()[23]->Get<SpriteRenderer>()->color.a, 1);

  const std::string first = Look();
  field.RandomizePopulation({}, {10, 5});
  EXPECT_NE(Look(), first);
  TheRandom = Random(7);
  field.RandomizePopulation({}, {10, 5});
  EXPECT_EQ(Look(), first);
}

TEST_F(Meadow, DrawsTheSameNumbersWhateverItIsGiven) {
  auto next = [&](const AreaPopulator::PlotPredicate& mayGrow) {
    TheRandom = Random(7);
    field.CreatePopulationData(TheRandom, {100, 0}, {10, 5}, mayGrow);
    return TheRandom.Int(0, 1 << 30);
  };
  auto after = [](int draws) {
    TheRandom = Random(7);
    while (draws--) TheRandom.Unit();
    return TheRandom.Int(0, 1 << 30);
  };
  EXPECT_EQ(next({}), after(2 + 2 + 200 * 7));
  EXPECT_EQ(next([](Vec2 place) { return place.x < 0; }), after(2 + 2 + 200 * 2)) << "it is asked about the world";
  field.Colors.clear();
  EXPECT_EQ(next({}), after(2 + 200 * 7));
}

TEST_F(Table, WhatIsStrewnOnTheTableLiesOnItWhole) {
  SceneObject& leaf = *NewObject("Leaf", Level()->LevelTransform());
  leaf.SetActive(false);
  leaf.Add<BoxCollider>()->SetSize({4, 2});
  auto& strewn = *leaf.Add<PositionRandomizer>();
  strewn.doRandomTilt = true;
  const Bounds view = Helpers::WorldScreenBounds();
  float farthest = 0;
  for (int i = 0; i < 200; ++i) {
    leaf.SetRotation(0);
    leaf.SetActive(true);
    const Vec3 place = leaf.Position();
    EXPECT_TRUE(view.Contains(place + Vec3(2, 1)) && view.Contains(place - Vec3(2, 1))) << place.x << ", " << place.y;
    EXPECT_NEAR(std::abs(SignedAngle(leaf.Rotation())), 10, 5.01f);
    farthest = std::max(farthest, place.x);
    leaf.SetActive(false);
  }
  EXPECT_GT(farthest, view.Max().x - 2.5f);
}

}  // namespace
