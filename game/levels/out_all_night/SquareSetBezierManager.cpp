/*
 * Builds a line out of cubic curves that are drawn at random and then tested. SetLine begins with
 * FirstBow, and lets NextBow offer curves from the end of the last one taken; IsLegal judges them,
 * and Take adds their samples to linePoints and strikes the notes they touch from m_remaining.
 * These two and m_direction grow with the line, so SetLine resets them at its start. The settings
 * are held by reference and have to outlive the object.
 */
#include "game/levels/out_all_night/SquareSetBezierManager.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Numbers.h"

SquareSetBezierManager::SquareSetBezierManager(const LineGeneratorData& data, std::vector<Vec2> notes)
    : m_data(data), m_notes(std::move(notes)) {
  auto area = [&](Vec2 note) { return Rect::Around(note, {data.pointWidth, data.pointHeight}); };
  m_all = area(m_notes.front());
  for (const Vec2 note : m_notes) m_all = Joined(m_all, area(note));
}

int SquareSetBezierManager::NoteAt(Vec2 point) const {
  // With notes of 9 and a gap of 0.2, a point may be up to 4.4 from a middle; what lies between
  // belongs to no note.
  const Vec2 half{(m_data.pointWidth - m_data.gap) / 2, (m_data.pointHeight - m_data.gap) / 2};
  const auto found = std::ranges::find_if(
      m_notes, [&](Vec2 note) { return std::abs(point.x - note.x) <= half.x && std::abs(point.y - note.y) <= half.y; });
  return found == m_notes.end() ? -1 : static_cast<int>(found - m_notes.begin());
}

// ---- Where it goes

bool SquareSetBezierManager::ShouldContinueLineGeneration(int attempts, int segments) const {
  const int reached = static_cast<int>(m_notes.size() - m_remaining.size());
  // With the default settings it stops at the 11th note if that comes before the 30th bow.
  // Otherwise it goes on until no note is left or the attempts are used up.
  return !m_remaining.empty() && attempts <= m_data.maxLineGenAttempts &&
         (segments >= m_data.maxLineSegments || reached <= m_data.minimumLegalStickiesCount);
}

// Never for the last one listed, unless it is the only one.
Vec2 SquareSetBezierManager::SelectNewAreaFocus(Random& random) const {
  return m_notes[m_remaining[random.Int(0, std::max(1, static_cast<int>(m_remaining.size()) - 1))]];
}
Vec2 SquareSetBezierManager::SelectFocus(Random& random) const {
  return m_notes[random.Int(0, std::max(1, static_cast<int>(m_notes.size()) - 1))];
}

bool SquareSetBezierManager::SetLine(Random& random) {
  linePoints.clear();
  m_remaining.clear();
  for (int i = 0; i < static_cast<int>(m_notes.size()); ++i) m_remaining.push_back(i);
  m_direction = LineDirection::CENTER;

  Bow last = FirstBow(random, SelectNewAreaFocus(random));
  Take(last);
  int attempts = 0;
  for (int segments = 0; ShouldContinueLineGeneration(attempts, segments);) {
    ++attempts;
    const auto odds = static_cast<float>(random.Int(0, 1));
    const Vec2 focus = m_data.oddsForceNewSection > odds ? SelectNewAreaFocus(random) : SelectFocus(random);
    const Bow bow = NextBow(random, focus, last);
    // A bow that isn't taken still counts as an attempt, and last stays as it is, so the next try
    // starts from the same end.
    if (!IsLegal(bow)) continue;
    Take(last = bow);
    ++segments;
  }
  return static_cast<int>(m_notes.size() - m_remaining.size()) > m_data.minimumLegalStickiesCount;
}

bool SquareSetBezierManager::IsLegal(const Bow& bow) const {
  constexpr float sharp = 50;  // degrees from one sample to the next
  std::vector<Vec2> points = bow.Samples();
  if (!std::ranges::all_of(points, [&](Vec2 point) { return NoteAt(point) >= 0; })) return false;
  if (m_data.allowSpikes) return true;
  // The last two points of the line go in front, so that the bend at the joint is tested like
  // those within the bow.
  if (linePoints.size() >= 2) points.insert(points.begin(), linePoints.end() - 2, linePoints.end());
  for (std::size_t i = 2; i < points.size(); ++i) {
    const float before = AngleOf(points[i - 1] - points[i - 2]), after = AngleOf(points[i] - points[i - 1]);
    if (std::abs(ShorterTurn(before, after)) > sharp) return false;
  }
  return true;
}

void SquareSetBezierManager::Take(const Bow& bow) {
  for (const Vec2 point : bow.Samples()) {
    linePoints.push_back(point);
    // Off the notes NoteAt gives -1, which is never in m_remaining, so nothing is erased.
    std::erase(m_remaining, NoteAt(point));
  }
  // The side to which the end of the bow heads. Without spikes, CalcPointB keeps the next one to
  // it.
  m_direction = bow.points[2].x > bow.points[3].x ? LineDirection::LEFT : LineDirection::RIGHT;
}

// ---- A bow

std::vector<Vec2> SquareSetBezierManager::Bow::Samples() const {
  constexpr int count = 20;  // without its end, where the next one starts
  std::vector<Vec2> samples;
  for (int i = 0; i < count; ++i) {
    // The weights add up to 1: halfway they are 1/8, 3/8, 3/8 and 1/8.
    const float t = static_cast<float>(i) / count, u = 1 - t;
    samples.push_back(points[0] * (u * u * u) + points[1] * (3 * u * u * t) + points[2] * (3 * u * t * t) +
                      points[3] * (t * t * t));
  }
  return samples;
}

float SquareSetBezierManager::Bow::GetEndpointTangent() const {
  return (points[2].y - points[3].y) / (points[2].x - points[3].x);
}

// On the line on which the bow before has ended, so that both are one.
Vec2 SquareSetBezierManager::CalcPointB(Random& random, Vec2 start, float slope) const {
  const auto& [min, max] = m_all;
  // Where the line meets the upper and lower edge. From (1, 1) with a slope of 2, in an area from
  // -10 to 10, rise is -1, atTop 5.5 and atBottom -4.5.
  const float rise = start.y - slope * start.x, atTop = (max.y - rise) / slope, atBottom = (min.y - rise) / slope;
  float lower = min.x, upper = 0;
  if (slope > 0) upper = std::min(atTop, max.x), lower = std::max(atBottom, min.x);
  if (slope < 0) upper = std::min(atBottom, max.x), lower = std::max(atTop, min.x);
  if (lower > upper && (std::min(atTop, atBottom) > max.x || std::max(atTop, atBottom) < min.x))
    lower = atBottom, upper = atTop;
  // Heading right, the point has to lie beyond start, or the way would turn back on the spot. In
  // the example x then comes from 1 to 5.5 instead of -4.5 to 5.5.
  if (!m_data.allowSpikes && m_direction == LineDirection::RIGHT) lower = start.x;
  if (!m_data.allowSpikes && m_direction == LineDirection::LEFT) upper = start.x;
  const float x = std::min(random.Float(lower, upper), max.x);
  return {x, slope * x + rise};
}

SquareSetBezierManager::Bow SquareSetBezierManager::FirstBow(Random& random, Vec2 focus) const {
  constexpr int tries = 100;
  auto somewhere = [&] {
    const float x = random.Float(m_all.min.x, m_all.max.x);
    return Vec2{x, random.Float(m_all.min.y, m_all.max.y)};
  };
  auto apartFrom = [&](Vec2 other, bool isAsked, auto draw) {
    Vec2 point = draw();
    for (int i = 0; i < tries && isAsked && m_data.minDistanceOn && Length(point - other) < m_data.minDistance; ++i)
      point = draw();
    return point;
  };
  Bow bow;
  for (int i = 0; i < tries; ++i) {
    // At most a third of a note from its middle, 3 units of 9, which keeps the start clear of the
    // gap.
    const float x = random.Float(focus.x - m_data.pointWidth / 3, focus.x + m_data.pointWidth / 3);
    const Vec2 start{x, random.Float(focus.y - m_data.pointHeight / 3, focus.y + m_data.pointHeight / 3)};
    const auto slope = static_cast<float>(random.Int(-10, 10));
    const Vec2 b = apartFrom(start, true, [&] { return CalcPointB(random, start, slope); });
    const Vec2 c = apartFrom(b, m_data.includeBCinMinDistance, somewhere);
    bow = {{start, b, c, apartFrom(c, true, somewhere)}};
    // If no try is legal, the last one is returned all the same.
    if (IsLegal(bow)) break;
  }
  return bow;
}

SquareSetBezierManager::Bow SquareSetBezierManager::NextBow(Random& random, Vec2 focus, const Bow& last) const {
  const Vec2 half{m_data.pointWidth / 2, m_data.pointHeight / 2}, start = last.points[3];
  auto onFocus = [&] {
    const float x = random.Float(focus.x - half.x, focus.x + half.x);
    return Vec2{x, random.Float(focus.y - half.y, focus.y + half.y)};
  };
  auto apartFrom = [&](Vec2 other, bool isAsked, auto draw) {  // as good as one more draw makes it
    const Vec2 point = draw();
    return isAsked && m_data.minDistanceOn && Length(point - other) < m_data.minDistance ? draw() : point;
  };
  const float slope = last.GetEndpointTangent();
  const Vec2 b = apartFrom(start, true, [&] { return CalcPointB(random, start, slope); });
  // This point and the end are both drawn on the focus, so the bow arrives there. Whether it
  // leaves the notes on its way is for IsLegal to tell.
  const Vec2 c = apartFrom(b, m_data.includeBCinMinDistance, onFocus);
  return {{start, b, c, apartFrom(c, true, onFocus)}};
}
