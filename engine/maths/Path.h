#pragma once
#include <vector>

#include "engine/maths/Vector.h"

class ContentValue;

// A smooth curve through points, measured by its length: a road, a rail, a thread. A way is how far along it something
// is, from its start. Where it ends at its first point, it goes on smoothly from there. Content writes its points:
// [[0, 0], [2, 1], [4, 0]].
class Path {
 public:
  static Path Through(const std::vector<Vec2>& points);

  float Length() const { return m_marks.empty() ? 0 : m_marks.back().way; }
  Vec2 At(float way) const;                              // beyond an end, that end
  float Nearest(Vec2 point) const;                       // the way to where it comes nearest
  std::vector<Vec3> Points(float from, float to) const;  // of that stretch, close together: for a LineRenderer

 private:
  struct Mark {
    Vec2 at;
    float way;
  };
  std::vector<Mark> m_marks;  // so close that it is straight between them
};

void Read(const ContentValue& from, Path& path);
