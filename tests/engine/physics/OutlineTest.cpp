#include <gtest/gtest.h>

#include "engine/maths/Numbers.h"
#include "engine/maths/Random.h"
#include "engine/physics/SplitOutline.h"

using Path = std::vector<Vec2>;

static bool IsInside(const std::vector<Path>& paths, Vec2 p) {
  bool inside = false;
  for (const Path& path : paths)
    for (std::size_t i = 0; i < path.size(); ++i) {
      Vec2 a = path[i], b = path[(i + 1) % path.size()];
      if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (p.y - a.y) / (b.y - a.y) * (b.x - a.x)) inside = !inside;
    }
  return inside;
}

static bool IsOnEdge(const std::vector<Path>& paths, Vec2 p) {
  for (const Path& path : paths)
    for (std::size_t i = 0; i < path.size(); ++i)
      if (GapBetween(Hull::At(p), {2, {path[i], path[(i + 1) % path.size()]}}).distance < 1e-3f) return true;
  return false;
}

TEST(SplitOutline, CoversConcaveOutlinesWithHolesExactly) {
  Random random(7);
  int wrong = 0;
  for (int round = 0; round < 300; ++round) {
    std::vector<Path> paths(2);
    for (int i = 0; i < 20; ++i) {
      Heading heading = HeadingOf(18 * static_cast<float>(i));
      paths[0].push_back(heading.Turned({random.Float(1.0f, 2.0f), 0}));
      paths[1].push_back(heading.Turned({random.Float(0.3f, 0.8f), 0}));
    }
    std::vector<Hull> pieces = SplitOutline(paths);
    for (int i = 0; i < 100; ++i) {
      Vec2 point{random.Float(-2.0f, 2.0f), random.Float(-2.0f, 2.0f)};
      if (IsOnEdge(paths, point)) continue;
      bool isCovered = false;
      for (const Hull& piece : pieces) isCovered |= piece.Contains(point);
      wrong += isCovered != IsInside(paths, point);
    }
  }
  EXPECT_EQ(wrong, 0);
}
