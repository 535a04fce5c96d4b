#include "engine/maths/Path.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Curve.h"
#include "engine/maths/Numbers.h"

Path Path::Through(const std::vector<Vec2>& points) {
  std::vector<Vec2> stops;
  for (Vec2 point : points)
    if (stops.empty() || !(stops.back() == point)) stops.push_back(point);
  Path path;
  if (stops.empty()) return path;
  path.m_marks.push_back({stops.front(), 0});
  if (stops.size() < 2) return path;

  // Something travels from stop to stop, faster over longer stretches, but not so fast that it would have to swing out.
  auto timeBetween = [](Vec2 a, Vec2 b) { return std::sqrt(::Length(b - a)); };
  const std::size_t last = stops.size() - 1;
  const bool isRing = stops.front() == stops.back();
  std::vector<Curve::Key> x, y;
  float now = 0;
  for (std::size_t i = 0; i <= last; ++i) {
    const Vec2 here = stops[i];
    const Vec2 before = i > 0 ? stops[i - 1] : isRing ? stops[last - 1] : here * 2 - stops[1];
    const Vec2 after = i < last ? stops[i + 1] : isRing ? stops[1] : here * 2 - stops[last - 1];
    const float since = timeBetween(before, here), until = timeBetween(here, after);
    const Vec2 speed =
        (here - before) * (1 / since) + (after - here) * (1 / until) - (after - before) * (1 / (since + until));
    if (i > 0) now += since;
    x.push_back({now, here.x, speed.x, speed.x});
    y.push_back({now, here.y, speed.y, speed.y});
  }
  const Curve across(x), up(y);
  constexpr int pieces = 32;
  for (std::size_t i = 0; i < last; ++i)
    for (int piece = 1; piece <= pieces; ++piece) {
      const float t = Lerp(x[i].t, x[i + 1].t, static_cast<float>(piece) / pieces);
      const Vec2 at{across.At(t), up.At(t)};
      path.m_marks.push_back({at, path.Length() + ::Length(at - path.m_marks.back().at)});
    }
  return path;
}

Vec2 Path::At(float way) const {
  if (m_marks.empty()) return {};
  const auto next = std::ranges::upper_bound(m_marks, way, {}, &Mark::way);
  if (next == m_marks.begin()) return m_marks.front().at;
  if (next == m_marks.end()) return m_marks.back().at;
  const Mark &a = next[-1], &b = *next;
  return Lerp(a.at, b.at, (way - a.way) / (b.way - a.way));
}

float Path::Nearest(Vec2 point) const {
  float nearest = 0, least = INFINITY;
  for (std::size_t i = 1; i < m_marks.size(); ++i) {
    const Mark &a = m_marks[i - 1], &b = m_marks[i];
    const Vec2 along = b.at - a.at;
    const float square = Vec2::Dot(along, along);
    const float part = square > 0 ? Clamp01(Vec2::Dot(point - a.at, along) / square) : 0;
    const float away = ::Length(Lerp(a.at, b.at, part) - point);
    if (away < least) least = away, nearest = Lerp(a.way, b.way, part);
  }
  return nearest;
}

std::vector<Vec3> Path::Points(float from, float to) const {
  std::vector<Vec3> points{At(from)};
  for (const Mark& mark : m_marks)
    if (mark.way > from && mark.way < to) points.push_back(mark.at);
  points.push_back(At(to));
  return points;
}
