#include <gtest/gtest.h>

#include <set>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/maths/Gradient.h"
#include "engine/maths/Path.h"
#include "engine/maths/Random.h"
#include "engine/maths/StableSort.h"

TEST(Numbers, FollowTheSharedRules) {
  struct Case {
    const char* what;
    float got, wanted;
  };
  for (const Case& c : {Case{"clamp below", Clamp(-1, 0, 2), 0},
                        {"clamp above", Clamp(3, 0, 2), 2},
                        {"clamp, ends swapped", Clamp(1, 2, 0), 2},
                        {"round half down to even", Round(2.5f), 2},
                        {"round half up to even", Round(3.5f), 4},
                        {"round negative half", Round(-0.5f), 0},
                        {"round negative half to even", Round(-1.5f), -2},
                        {"round plainly", Round(2.51f), 3},
                        {"signed angle", SignedAngle(190), -170},
                        {"signed half turn", SignedAngle(-180), 180},
                        {"signed turns", SignedAngle(725), 5},
                        {"full angle", FullAngle(-5), 355},
                        {"full turn", FullAngle(360), 0},
                        {"tiny negative", FullAngle(-1e-9f), 0},
                        {"many turns", FullAngle(-1e12f), 360 + std::fmod(-1e12f, 360.0f)},
                        {"turned by them", Length(HeadingOf(-1e12f).Turned({1, 0})), 1},
                        {"turned without end", Length(HeadingOf(-INFINITY).Turned({1, 0})), 1},
                        {"shorter turn", ShorterTurn(350, 10), 20},
                        {"unit of next to nothing", Length(Unit(Vec2{1e-5f, 0})), 0},
                        {"unit", Unit(Vec2{0, 2}).y, 1},
                        {"move towards, arriving", MoveTowards(Vec2(), {1, 0}, 2).x, 1},
                        {"move towards", MoveTowards(Vec2(), {4, 0}, 1).x, 1}})
    EXPECT_FLOAT_EQ(c.got, c.wanted) << c.what;
  EXPECT_EQ(Vec2({1, 1}), Vec2({1.000009f, 1}));
  EXPECT_FALSE(Vec2({1, 1}) == Vec2({1.00002f, 1}));
  EXPECT_FALSE(Same(Vec2{1, 1}, Vec2{1.000009f, 1}));
}

TEST(Gradients, GoEvenlyFromKeyToKeyAndStayBeyondTheirEnds) {
  const Color red{1, 0, 0}, gone{0, 0, 1, 0};
  const Gradient gradient({{1, red}, {3, gone}});
  EXPECT_EQ(gradient.At(0), red);
  EXPECT_EQ(gradient.At(1.5f), Color({0.75f, 0, 0.25f, 0.75f}));
  EXPECT_EQ(gradient.At(4), gone);
  EXPECT_EQ(Gradient().At(0.5f), Color());
}

TEST(Paths, AreMeasuredByLengthHoweverFarApartTheirPointsAre) {
  const Path path = Path::Through({{0, 0}, {1, 0}, {1, 0}, {9, 0}, {10, 2}});
  const float end = path.Length();
  EXPECT_GT(end, 9 + std::sqrt(5.0f) - 0.01f);
  EXPECT_LT(end, 11.6f);
  for (float way = 0; way < end - 0.5f; way += 0.25f) {
    EXPECT_NEAR(Length(path.At(way + 0.25f) - path.At(way)), 0.25f, 0.005f) << way;
    EXPECT_NEAR(path.Nearest(path.At(way)), way, 0.001f);
  }
  EXPECT_EQ(path.At(path.Nearest({9, 0})), Vec2({9, 0})) << "it leads through its points";
  EXPECT_EQ(path.At(-1), Vec2());
  EXPECT_EQ(path.At(99), Vec2({10, 2}));
  EXPECT_EQ(path.Nearest({12, 4}), end);

  const std::vector<Vec3> part = path.Points(2, 8);
  EXPECT_EQ(part.front(), Vec3(path.At(2)));
  EXPECT_EQ(part.back(), Vec3(path.At(8)));
  float length = 0;
  for (std::size_t i = 1; i < part.size(); ++i) length += Length(part[i] - part[i - 1]);
  EXPECT_NEAR(length, 6, 0.001f);
}

TEST(Paths, ThatComeBackAreSmoothThere) {
  std::vector<Vec2> points;
  for (int i = 0; i <= 8; ++i) points.push_back(HeadingOf(i * 45.0f).Turned({1, 0}));
  const Path ring = Path::Through(points);
  EXPECT_NEAR(ring.Length(), 2 * kPi, 0.05f);
  for (float way = 0; way < ring.Length(); way += 0.1f) EXPECT_NEAR(Length(ring.At(way)), 1, 0.01f) << way;
  EXPECT_EQ(Path::Through({}).Length(), 0);
  EXPECT_EQ(Path::Through({{3, 4}}).At(1), Vec2({3, 4}));
}

TEST(Placement, FollowsTheParentAndComesBack) {
  World world;
  SceneObject& parent = *NewObject("Parent");
  SceneObject& child = *NewObject("Child", &parent);
  child.SetLocalPosition({1, 0, 2});
  struct Case {
    const char* what;
    Vec3 at;
    float rotation;
    Vec3 scale, place;
  };
  for (const Case& c : {Case{"moved", {5, 5}, 0, {1, 1, 1}, {6, 5, 2}},
                        {"turned", {5, 5}, 90, {1, 1, 1}, {5, 6, 2}},
                        {"scaled", {5, 5}, 0, {2, 3, 4}, {7, 5, 8}},
                        {"mirrored", {0, 0}, 90, {-1, 1, 1}, {0, -1, 2}},
                        {"flat", {0, 0}, 0, {0, 1, 0}, {0, 0, 0}}}) {
    SCOPED_TRACE(c.what);
    parent.SetLocalPosition(c.at);
    parent.SetLocalRotation(c.rotation);
    parent.SetLocalScale(c.scale);
    EXPECT_EQ(child.Position(), c.place);
    EXPECT_EQ(parent.ToWorld({1, 0, 2}), c.place);
    Vec3 back = parent.ToLocal(c.place);
    EXPECT_EQ(back, Vec3(c.scale.x ? 1 : 0, 0, c.scale.z ? 2 : 0));
  }
}

TEST(Placement, ANewParentKeepsTheWorldOrTheLocalOne) {
  World world;
  SceneObject& parent = *NewObject("Parent");
  parent.SetPosition({3, 0});
  parent.SetRotation(30);
  parent.SetLocalScale({2, 2, 1});
  SceneObject& child = *NewObject("Child");
  child.SetPosition({1, 1});
  child.SetParent(&parent, Keep::World);
  EXPECT_EQ(child.Position(), Vec3(1, 1));
  EXPECT_NEAR(child.Rotation(), 0, 1e-4);
  EXPECT_EQ(child.Scale(), Vec3(1, 1, 1));
  Vec3 local = child.LocalPosition();
  child.SetParent(nullptr, Keep::Local);
  EXPECT_EQ(child.Position(), local);
}

TEST(Randomness, IsTheSameForEverAndTakesOneStepPerDraw) {
  Random random(7);
  std::vector<int> drawn;
  for (int i = 0; i < 8; ++i) drawn.push_back(random.Int(0, 100));
  EXPECT_EQ(drawn, (std::vector<int>{70, 27, 0, 72, 89, 18, 0,
                                     22}));  // pinned: a change here changes every level that a seed has made

  LogCatcher log;
  Random kept = random, plain = random;
  kept.Int(5, 6), kept.Int(9, 9), kept.Float(2, 2), kept.Unit();
  for (int i = 0; i < 4; ++i) plain.Int(0, 1000);
  EXPECT_EQ(kept.Int(0, 1000000), plain.Int(0, 1000000));
  EXPECT_EQ(log.errors.size(), 1u);
}

TEST(Randomness, ReachesBothEnds) {
  Random random;
  int lowest = 9, highest = 0;
  for (int i = 0; i < 1000; ++i) {
    int drawn = random.Int(-2, 3);
    lowest = std::min(lowest, drawn), highest = std::max(highest, drawn);
  }
  EXPECT_EQ(lowest, -2);
  EXPECT_EQ(highest, 2);
}

TEST(Sorting, KeepsEqualsInOrderAndSurvivesNonsense) {
  std::vector<std::pair<int, char>> list{{2, 'a'}, {1, 'b'}, {2, 'c'}, {1, 'd'}, {0, 'e'}};
  StableSort(list, [](auto& a, auto& b) { return a.first < b.first; });
  std::string order;
  for (auto& [key, name] : list) order += name;
  EXPECT_EQ(order, "ebdac");

  std::vector<int> many(1000);
  for (int i = 0; i < 1000; ++i) many[i] = i;
  StableSort(many, [](int a, int b) { return (a * 7 + b * 3) % 5 < 3; });
  EXPECT_EQ(std::set<int>(many.begin(), many.end()).size(), 1000u);
}
