#pragma once
#include <algorithm>

#include "engine/maths/Numbers.h"
#include "engine/maths/Vector.h"

// An upright rectangle; y points up.
struct Rect {
  Vec2 min, max;

  static constexpr Rect Around(Vec2 centre, Vec2 size) { return {centre - size * 0.5f, centre + size * 0.5f}; }
  // With that fraction of it at the origin.
  static constexpr Rect Pinned(Vec2 pivot, Vec2 size) { return {-(pivot * size), (Vec2{1, 1} - pivot) * size}; }
  constexpr Vec2 Size() const { return max - min; }
  constexpr Vec2 Centre() const { return (min + max) * 0.5f; }
  constexpr Vec2 At(Vec2 fraction) const { return min + Size() * fraction; }
  constexpr bool IsEmpty() const { return min.x >= max.x || min.y >= max.y; }
  constexpr bool Contains(Vec2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
  constexpr bool Overlaps(const Rect& b) const {  // touching is enough
    return min.x <= b.max.x && max.x >= b.min.x && min.y <= b.max.y && max.y >= b.min.y;
  }
  constexpr Rect Grown(float by) const { return {min - Vec2{by, by}, max + Vec2{by, by}}; }
};
constexpr bool Same(const Rect& a, const Rect& b) { return Same(a.min, b.min) && Same(a.max, b.max); }
constexpr Rect Common(const Rect& a, const Rect& b) {
  return {{std::max(a.min.x, b.min.x), std::max(a.min.y, b.min.y)},
          {std::min(a.max.x, b.max.x), std::min(a.max.y, b.max.y)}};
}
constexpr Rect Joined(const Rect& a, const Rect& b) {  // the smallest that holds both
  return {{std::min(a.min.x, b.min.x), std::min(a.min.y, b.min.y)},
          {std::max(a.max.x, b.max.x), std::max(a.max.y, b.max.y)}};
}

// An upright box, as the bounds of renderers and colliders are given. Its faces belong to it.
struct Bounds {
  Vec3 centre, extents;  // half its size

  static constexpr Bounds Of(const Rect& flat, float z = 0) {
    return {Vec3(flat.Centre(), z), Vec3(flat.Size() * 0.5f, 0)};
  }
  constexpr Vec3 Min() const { return centre - extents; }
  constexpr Vec3 Max() const { return centre + extents; }
  constexpr Vec3 Size() const { return extents * 2; }
  constexpr Rect Flat() const { return {Min().xy(), Max().xy()}; }
  constexpr bool Contains(Vec3 p) const {
    Vec3 low = Min(), high = Max();
    return p.x >= low.x && p.x <= high.x && p.y >= low.y && p.y <= high.y && p.z >= low.z && p.z <= high.z;
  }
  constexpr bool Overlaps(const Bounds& b) const {  // touching is enough
    Vec3 low = Min(), high = Max(), otherLow = b.Min(), otherHigh = b.Max();
    return low.x <= otherHigh.x && high.x >= otherLow.x && low.y <= otherHigh.y && high.y >= otherLow.y &&
           low.z <= otherHigh.z && high.z >= otherLow.z;
  }
  constexpr Bounds With(const Bounds& b) const {
    Vec3 a1 = Min(), a2 = Max(), b1 = b.Min(), b2 = b.Max();
    Vec3 low(std::min(a1.x, b1.x), std::min(a1.y, b1.y), std::min(a1.z, b1.z));
    Vec3 high(std::max(a2.x, b2.x), std::max(a2.y, b2.y), std::max(a2.z, b2.z));
    return {(low + high) * 0.5f, (high - low) * 0.5f};
  }
};

// Where something stands, how it is turned and scaled: maps its own plane to the world's.
struct Affine {
  Vec2 x{1, 0}, y{0, 1}, at;

  constexpr Vec2 operator()(Vec2 p) const { return x * p.x + y * p.y + at; }
  constexpr Vec2 Turned(Vec2 direction) const { return x * direction.x + y * direction.y; }
  constexpr Affine operator*(const Affine& inner) const {
    return {Turned(inner.x), Turned(inner.y), (*this)(inner.at)};
  }
  constexpr float Area() const { return Vec2::Cross(x, y); }  // of what was a unit square; negative when mirrored
  constexpr Affine Inverse() const {                          // a flat placement (scale 0) maps everything to 0
    float k = Area() != 0 ? 1 / Area() : 0;
    Affine back{{y.y * k, -x.y * k}, {-y.x * k, x.x * k}, {}};
    back.at = -back(at);
    return back;
  }
  constexpr bool IsUpright() const { return x.y == 0 && y.x == 0; }
  constexpr Rect BoundsOf(const Rect& r) const {
    Vec2 a = (*this)(r.min), b = (*this)(r.max), c = (*this)({r.min.x, r.max.y}), d = (*this)({r.max.x, r.min.y});
    return {{std::min({a.x, b.x, c.x, d.x}), std::min({a.y, b.y, c.y, d.y})},
            {std::max({a.x, b.x, c.x, d.x}), std::max({a.y, b.y, c.y, d.y})}};
  }
};
constexpr bool Same(const Affine& a, const Affine& b) { return Same(a.x, b.x) && Same(a.y, b.y) && Same(a.at, b.at); }

inline Affine TurnAbout(Vec2 point, float degrees) {
  const Heading turn = HeadingOf(degrees);
  return {turn.Turned({1, 0}), turn.Turned({0, 1}), point - turn.Turned(point)};
}
