#pragma once
#include "engine/maths/Curve.h"
#include "engine/maths/Geometry.h"

// How a stem sways on its way up.
struct StemCurve {
  Curve curve;                  // to the side, along its length from 0 to 1; at 0.5 it is on its middle line
  float pushUpBlendNormal = 0;  // along that part of its length its upright foot bends over to its own angle

  float GetUpStrength(float time) const;  // 1 where it still stands upright, 0 where it follows its angle
};

// A stem or a branch, and how it lies in its plant. Along it counts from 0 at the root to 1 at the tip.
struct StemShape {
  StemCurve curve;
  Vec2 curveDimensions;  // how far it sways, below 0 the other way, and its length
  float angle = 0;       // of the upright stem that it is bent from, against the clock
  bool mirrorX = false;

  Vec2 GetPositionOnCurve(float time) const;  // in its own plane
};

// The middle line of a stem that has grown so far. It is turned and moved to where the stem comes out.
class StemGeometry {
 public:
  static constexpr float kLongest = 10;  // units

  // So many pieces make up the longest one. It has grown up to `time`.
  StemGeometry(const StemShape& stem, const Affine& place, int quadCount, float time = 1);

  const std::vector<Vec2>& Points() const { return m_points; }
  // To the side, where a leaf's middle would be: ahead of the stem, and to the right of it above 0.
  Vec2 GetPositionAlongStem(float stemPos, float perpendicularProjection = 0) const;
  Vec2 GetNormalAlongStem(float stemPos) const;  // in which direction it grows there

 private:
  int PieceAt(float stemPos) const;  // by the point at its end; 0 is the root itself

  std::vector<Vec2> m_points;
  std::vector<float> m_distances;  // of each, along the stem; the tip is always at 1
};
