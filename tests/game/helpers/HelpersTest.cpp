#include <gtest/gtest.h>

#include <functional>

#include "engine/content/Content.h"
#include "engine/content/ContentValue.h"
#include "engine/core/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/CompositeCollider.h"
#include "engine/physics/EdgeCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PolygonCollider.h"
#include "game/helpers/Dates.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Maths.h"
#include "game/helpers/SerializableDictionary.h"
#include "tests/TestContent.h"

namespace {

using namespace Helpers;
using Ints = std::vector<int>;

// ---- Chance

static int DrawsTaken(const std::function<void()>& code) {
  TheRandom = Random(7);
  code();
  Random after = TheRandom, counted(7);
  for (int draws = 0; draws < 100; ++draws, counted.Int(0, 2)) {
    Random a = after, b = counted;
    if (a.Int(0, 1 << 30) == b.Int(0, 1 << 30) && a.Int(0, 1 << 30) == b.Int(0, 1 << 30)) return draws;
  }
  return -1;
}

TEST(Chance, EachRoutineTakesItsNumberOfDraws) {
  LogCatcher log;
  Ints four{1, 2, 3, 4};
  struct Case {
    const char* what;
    int draws;
    std::function<void()> code;
  };
  for (const Case& c : {
           Case{"RandomRange", 1, [] { Extensions::RandomRange(TheRandom, Vec2Int{2, 2}); }},
           {"RandomRange", 1, [] { Extensions::RandomRange(TheRandom, Vec2{0, 1}); }},
           {"RandomBetweenRanges", 1, [] { Extensions::RandomBetweenRanges(TheRandom, {0, 0}, {1, 1}); }},
           {"RandomElement", 1, [&] { Extensions::RandomElement(TheRandom, four); }},
           {"Shuffled", 4, [&] { Extensions::Shuffled(TheRandom, four); }},
           {"Shuffled", 0, [] { Extensions::Shuffled(TheRandom, Ints()); }},
           {"RandomNumber", 1, [] { RandomNumber(TheRandom, 0, 5, 9); }},
           {"RandomNumber", 0, [] { RandomNumber(TheRandom, 3, 4, 7); }},
           {"PosOrNeg", 1, [] { PosOrNeg(TheRandom); }},
           {"YesOrNo", 1, [] { YesOrNo(TheRandom); }},
           {"RandomPointInBounds", 2, [] { RandomPointInBounds(TheRandom, {{0, 0}, {1, 1}}); }},
           {"GetRandomEntry", 1, [&] { GetRandomEntry(TheRandom, four); }},
           {"GetRandomEntry", 0, [] { EXPECT_EQ(GetRandomEntry(TheRandom, Ints()), 0); }},
       }) {
    SCOPED_TRACE(c.what);
    EXPECT_EQ(DrawsTaken(c.code), c.draws);
  }
  EXPECT_EQ(log.errors, (std::vector<std::string>{"Helpers.RandomNumber invalid range 3 to 3 would cause deadlock",
                                                  "List int has no entries."}));
}

TEST(Chance, ResultsLieInTheirRange) {
  Ints seen(4), order{1, 2, 3, 4, 5};
  for (int i = 0; i < 200; ++i) {
    ++seen.at(Extensions::RandomRange(TheRandom, Vec2Int{0, 3}));
    EXPECT_EQ(RandomNumber(TheRandom, 0, 2, 0), 1);
    Vec2 point = Extensions::RandomBetweenRanges(TheRandom, {0, 0}, {10, 20});
    EXPECT_FLOAT_EQ(point.y, 2 * point.x);
    float falling = Extensions::RandomRange(TheRandom, Vec2{5, 1});
    EXPECT_TRUE(falling >= 1 && falling <= 5);
    Extensions::Shuffle(TheRandom, order);
    EXPECT_TRUE(CompareLists(order, {1, 2, 3, 4, 5}));
  }
  EXPECT_FALSE(Contains(seen, 0));
}

// ---- Lists and texts

TEST(Lists, RotateTowardsTheirEnd) {
  for (auto& [count, first] : {std::pair{1, 4}, {-1, 2}, {0, 1}, {4, 1}, {5, 4}, {-6, 3}}) {
    Ints list{1, 2, 3, 4}, none;
    Extensions::Rotate(list, count);
    EXPECT_EQ(list[0], first) << count;
    EXPECT_EQ(list[1], first % 4 + 1) << count;
    Extensions::Rotate(none, count);
  }
}

TEST(Lists, AreCompared) {
  struct Case {
    Ints a, b;
    bool areSame, areInOrder, intersect, isSublist;
  };
  for (const Case& c : {Case{{1, 2, 2}, {2, 1, 2}, true, false, true, true},
                        {{1, 2, 2}, {1, 1, 2}, false, false, true, true},
                        {{1, 2, 3}, {1, 2, 3}, true, true, true, true},
                        {{1, 2, 3}, {3, 3, 1}, false, false, true, true},
                        {{}, {}, true, true, false, true},
                        {{}, {1}, false, false, false, false},
                        {{1}, {}, false, false, false, true}}) {
    SCOPED_TRACE(testing::PrintToString(c.a) + testing::PrintToString(c.b));
    EXPECT_EQ(CompareLists(c.a, c.b), c.areSame);
    EXPECT_EQ(ListOrdersMatch(c.a, c.b), c.areInOrder);
    EXPECT_EQ(ListsIntersect(c.a, c.b), c.intersect);
    EXPECT_EQ(ListContainsSublist(c.a, c.b), c.isSublist);
  }
}

TEST(Lists, EmptyReferencesCountAsMissing) {
  World world;
  using Objects = std::vector<Ref<SceneObject>>;
  Ref<SceneObject> none, a = NewObject("A"), b = NewObject("B");
  EXPECT_EQ(TrimList(Objects{none, a, none, b, none}), (Objects{a, none, b}));
  EXPECT_EQ(TrimList(Objects{none, none}).size(), 0u);
  EXPECT_TRUE(CompareLists(Objects{a, b}, Objects{b, a}));
  EXPECT_FALSE(CompareLists(Objects{a, none}, Objects{a, none}));
  EXPECT_TRUE(ListOrdersMatch(Objects{a, none}, Objects{a, none}));
}

TEST(Lists, TheLongestSequenceAndChunksOfText) {
  EXPECT_EQ(LongestSequence({5, 1, 2, 3, 7, 8, 9, 10}), (Ints{7, 8, 9, 10}));
  EXPECT_EQ(LongestSequence({3, 4, 1, 2}), (Ints{3, 4}));
  EXPECT_EQ(LongestSequence({2, 2, 2}), Ints{2});
  EXPECT_EQ(LongestSequence({}), Ints());
  using Texts = std::vector<std::string>;
  EXPECT_EQ(Split("abcdefg", 3), (Texts{"abc", "def"}));
  EXPECT_EQ(Split("żółw", 2), (Texts{"żó", "łw"}));
  EXPECT_EQ(Split("ab", 3), Texts());
  EXPECT_EQ(Split("abc", 0), Texts());
}

struct Shop {
  SerializableDictionary<std::string, int> prices;
  RECORD(prices)
};

TEST(Lists, TwoMakeAMap) {
  Content content(TEST_CONTENT);
  ContentFile file{content, "shop"};
  Json::Value json;
  for (const char* key : {"pear", "apple", "pear", "plum"}) json["prices"]["keyData"].append(key);
  for (int value : {1, 2, 3}) json["prices"]["valueData"].append(value);
  Shop shop;
  Read({file, json, nullptr, "shop"}, shop);
  EXPECT_EQ(shop.prices, (std::map<std::string, int>{{"apple", 2}, {"pear", 3}}));
}

// ---- Numbers

TEST(GameMaths, FollowsItsRules) {
  EXPECT_TRUE(FuzzyEquals(1, 1.0000005f));
  EXPECT_TRUE(FuzzyEquals(1, 1.5f, 0.5f));
  EXPECT_FALSE(FuzzyEquals(0, 1e-30f));
  EXPECT_TRUE(FuzzyEquals(0, 0));
  EXPECT_EQ(Map(5, 0, 10, 100, 200), 150);
  EXPECT_EQ(Map(20, 0, 10, 100, 200), 300);
  for (auto& [number, factor] :
       {std::pair{15, 3}, {49, 7}, {13, 13}, {2, 2}, {0, 0}, {-8, -8}, {2147483647, 2147483647}})
    EXPECT_EQ(SmallestFactor(number), factor);
  EXPECT_TRUE(IsEven(-4) && !IsEven(-3));
  EXPECT_EQ(AngleBetweenPoints({0, 0}, {0, 1}), 90);
  EXPECT_EQ(AngleBetweenPoints({0, 0}, {-1, 0}), 180);
  EXPECT_EQ(AverageQuaternion({}), 0);
  EXPECT_NEAR(AverageQuaternion({30, 390}), 30, 1e-4);
  EXPECT_NEAR(AverageQuaternion({350, 20, 5}), 5, 1e-4);
  EXPECT_EQ(HexToColor("#ff000080").a, 128 / 255.0f);
}

// ---- Dates

TEST(Dates, AreWrittenInOneWayAndReadInMany) {
  DateTime afternoon(2026, 3, 5, 14, 7, 9);
  EXPECT_EQ(DateToString(afternoon), "2026-03-05");
  EXPECT_EQ(DateToString(afternoon, true), "2026-03-05 2:07:09 PM");
  EXPECT_EQ(DateToString(DateTime(2026, 3, 5), true), "2026-03-05 12:00:00 AM");
  for (auto& [text, date] :
       std::initializer_list<std::pair<const char*, DateTime>>{{"2026-03-05", DateTime(2026, 3, 5)},
                                                               {"2026-03-05 2:07:09 PM", afternoon},
                                                               {"05.03.2026 14:07:09", afternoon},
                                                               {"5/3/2026 2:07 PM", DateTime(2026, 3, 5, 14, 7)},
                                                               {"3/25/2026 14:07", DateTime(2026, 3, 25, 14, 7)},
                                                               {"soon", DateTime()},
                                                               {"", DateTime()}})
    EXPECT_EQ(DateStringToDateTime(text), date) << text;
}

// ---- Geometry

struct HelpersOnShapes : testing::Test {
  World world;
  Physics physics;
  template <class Shape> Shape& Make(Vec2 at, float rotation = 0, SceneObject* parent = nullptr) {
    SceneObject* object = NewObject("Shape", parent);
    object->SetPosition(at);
    object->SetRotation(rotation);
    return *object->Add<Shape>();
  }
};

TEST(GameGeometry, PointsOnALine) {
  for (auto& [point, nearest] : {std::pair{Vec2{2, 3}, Vec2{2, 0}}, {{-1, 1}, {0, 0}}, {{9, 1}, {4, 0}}})
    EXPECT_EQ(NearestPointOnLineSegment({0, 0}, {4, 0}, point), nearest);
  EXPECT_EQ(NearestPointOnLineSegment({1, 1}, {1, 1}, {5, 5}), Vec2({1, 1}));
  EXPECT_EQ(VectorInverseLerp({1, 0}, {3, 0}, {3, 7}), 1);
  EXPECT_EQ(VectorInverseLerp({1, 0}, {3, 0}, {7, 0}), 3);
  EXPECT_EQ(VectorInverseLerp({1, 0}, {1, 0}, {7, 0}), 0);
}

TEST(GameGeometry, Boxes) {
  Bounds deep{{1, 1, 50}, {1, 1, 3}}, edge{{3, 1}, {1, 1}}, inner{{1, 1, 9}, {1, 0.5f}};
  EXPECT_TRUE(PointIsWithinBounds({2, 2, -7}, deep));
  EXPECT_FALSE(PointIsWithinBounds({2.1f, 2, 50}, deep));
  EXPECT_TRUE(BoundsIntersect2D(deep, edge));
  EXPECT_TRUE(BoundsIsInsideArea(inner, deep));
  EXPECT_FALSE(BoundsIsInsideArea(deep, {{1, 1}, {5, 5}}));  // too deep
  Bounds both = CalculateCombinedBounds({deep, edge});
  EXPECT_EQ(both.centre, Vec3(2, 1));
  EXPECT_EQ(both.extents, Vec3(2, 1));
  EXPECT_EQ(CalculateBoundsFromPoints({}).extents, Vec3());
  EXPECT_EQ(CalculateBoundsFromPoints({{-4, -4}, {-2, -8}}).centre, Vec3(-3, -6));
}

TEST_F(HelpersOnShapes, TheMedianIsTheMiddleOfTheBox) {
  SceneObject* parent = NewObject("Parent");
  parent->SetPosition({10, 0});
  SceneObject *a = NewObject("A", parent), *b = NewObject("B", parent), *c = NewObject("C", parent);
  b->SetLocalPosition({4, 2});
  c->SetLocalPosition({1, 1});
  EXPECT_EQ(CalculateGeometricMedian({a, b, c}, true), Vec2({2, 1}));
  EXPECT_EQ(CalculateGeometricMedian({a, b, c}, false), Vec2({12, 1}));
  EXPECT_EQ(TransformPoints(*b, {{1, 1}})[0], Vec2({15, 3}));
}

TEST_F(HelpersOnShapes, RawBoundsAreNeitherTurnedNorScaled) {
  LogCatcher log;
  BoxCollider& box = Make<BoxCollider>({3, 4}, 90);
  box.SetSize({4, 2});
  EXPECT_EQ(GetRawBounds(box).extents, Vec3(2, 1));
  EXPECT_EQ(GetRawBounds(box).centre, Vec3(3, 4));
  EXPECT_NEAR(ColliderArea(box), 8, 1e-4);
  EXPECT_EQ(GetRawBounds(Make<CapsuleCollider>({0, 0}, 90)).extents, Vec3(0.5f, 1));
  CircleCollider& circle = Make<CircleCollider>({1, 0});
  circle.object().SetLocalScale({3, 3, 1});
  EXPECT_EQ(GetRawBounds(circle).extents, Vec3(1.5f, 1.5f));
  PolygonCollider& polygon = Make<PolygonCollider>({7, 7}, 45);
  polygon.SetPaths({{{0, 0}, {2, 0}, {0, 4}}});
  EXPECT_EQ(GetRawBounds(polygon).centre, Vec3(1, 2));

  CompositeCollider& composite = Make<CompositeCollider>({1, 1});
  for (float x : {0, 5}) Make<BoxCollider>({x, 0}, 0, &composite.object()).SetUsedByComposite(true);
  EXPECT_EQ(GetRawBounds(composite).centre, Vec3(1, 1));
  EXPECT_EQ(GetRawBounds(composite).extents, Vec3(3, 0.5f));

  EXPECT_EQ(log.errors.size(), 0u);
  GetRawBounds(Make<EdgeCollider>({0, 0}));
  EXPECT_EQ(log.errors, std::vector<std::string>{"Cannot find calculation for collider attached to Shape"});
}

TEST_F(HelpersOnShapes, PointsAndCollidersInsideAreas) {
  BoxCollider& area = Make<BoxCollider>({0, 0});
  area.SetSize({4, 4});
  BoxCollider& box = Make<BoxCollider>({1, 0});
  EXPECT_TRUE(IsInside(area, {2, 2}));
  EXPECT_FALSE(IsInside(area, {2.1f, 2}));
  EXPECT_TRUE(IsInsideAreas({&box, nullptr, &area}, {-1, -1}));
  EXPECT_TRUE(ColliderIsInsideArea(box, area));
  EXPECT_FALSE(ColliderIsInsideArea(area, box));
  box.object().SetPosition({2.5f, 0});
  EXPECT_TRUE(CollidersIntersect2D(box, area));
  area.SetEnabled(false);
  EXPECT_FALSE(IsInside(area, {0, 0}));

  IgnoreCollision(&area, nullptr, true);
  IgnoreCollision(&area, &box, true);
  EXPECT_TRUE(physics.IsIgnored(box, area));
}

}  // namespace
