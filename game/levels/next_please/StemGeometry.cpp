#include "game/levels/next_please/StemGeometry.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/Log.h"
#include "engine/maths/Numbers.h"

float StemCurve::GetUpStrength(float time) const {
  if (pushUpBlendNormal <= 0) return 0;
  const float part = std::clamp(time / pushUpBlendNormal, 0.0f, 1.0f);
  return 1 - std::sin(part * std::numbers::pi_v<float> / 2);
}

// The whole stem is turned by its angle later. Its foot is turned back by it here, so that it comes out upright.
Vec2 StemShape::GetPositionOnCurve(float time) const {
  constexpr float upright = 0.1f;  // of its length
  const float sway = curve.curve.At(time) - 0.5f;
  const Vec2 at{curveDimensions.x * (mirrorX ? -sway : sway), curveDimensions.y * time};
  const float back = SignedAngle(-angle) * (time < upright ? 1 : curve.GetUpStrength(time - upright));
  return HeadingOf(back).Turned(at);
}

StemGeometry::StemGeometry(const StemShape& stem, const Affine& place, int quadCount, float time) {
  StemShape capped = stem;
  float& length = capped.curveDimensions.y;
  if (length > kLongest) {
    LogWarning("CreateStemSprite capped length " + std::to_string(length) + " to MAX_STEM_LENGTH " +
               std::to_string(static_cast<int>(kLongest)));
    length = kLongest;
  }
  const int pieces = std::max(1, static_cast<int>(std::ceil(length / kLongest * static_cast<float>(quadCount))));
  for (int i = 0; i <= pieces; ++i) {
    const float at = static_cast<float>(i) / static_cast<float>(pieces);
    m_points.push_back(place(capped.GetPositionOnCurve(at)));
    m_distances.push_back(at);
    if (i > 0 && time <= at) break;
  }
  m_distances.back() = 1;
}

int StemGeometry::PieceAt(float stemPos) const {
  return static_cast<int>(std::ranges::lower_bound(m_distances, std::min(stemPos, 1.0f)) - m_distances.begin());
}

Vec2 StemGeometry::GetNormalAlongStem(float stemPos) const {
  const int end = PieceAt(stemPos);
  return end == 0 ? Vec2{0, 1} : Unit(m_points[end] - m_points[end - 1]);
}

Vec2 StemGeometry::GetPositionAlongStem(float stemPos, float perpendicularProjection) const {
  constexpr float ahead = 35;  // degrees to the side
  const int end = PieceAt(stemPos);
  Vec2 at = m_points[end];
  if (end > 0) {
    const float from = m_distances[end - 1], length = m_distances[end] - from;
    at = Lerp(m_points[end - 1], at, length > 0 ? std::clamp((stemPos - from) / length, 0.0f, 1.0f) : 0);
  }
  if (perpendicularProjection == 0) return at;
  const Heading turn = HeadingOf(perpendicularProjection > 0 ? -ahead : ahead);
  return at + turn.Turned(GetNormalAlongStem(stemPos)) * std::abs(perpendicularProjection);
}
