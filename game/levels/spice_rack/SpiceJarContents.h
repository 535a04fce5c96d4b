#pragma once
#include "engine/core/Component.h"
#include "game/levels/spice_rack/SpiceJars.h"

// The powder in a jar, on a SpriteRenderer: a blend of two colours, with its slice of the surface that runs through all
// jars of the row.
class SpiceJarContents : public Component {
 public:
  float BumpHeight = 0.1f;          // how deep a dip can be, as a part of the jar's height
  float CurveYNormal = 0.75f;       // about which height the surface runs, likewise
  float CurveHeightNormal = 0.25f;  // and from its lowest to its highest
  Vec2 ReliefArea{0, 1};            // from where to where the relief lies over the jar's height
  SETTINGS(Component, BumpHeight, CurveYNormal, CurveHeightNormal, ReliefArea)

  // As much of the first colour as `strength` says, or of the second one in the row's second half.
  void Init(Asset<Sprite> jarMask, const SpiceJars::JarGroupDetails& group, const SpiceJars::Jar& jar,
            bool isSecondHalf, float strength);

  float Fullness() const;         // as it looks: by how high it lies, and by its highest point
  float HeightAt(float u) const;  // of the surface, at 0 to 1 from side to side, as a part of the jar's height

 protected:
  void LateUpdate() override;

 private:
  Asset<Sprite> CurveTexture(int width) const;
  void ShowColors();

  Curve m_curve;
  Vec2 m_section;  // of the curve, from side to side
  std::vector<float> m_dips;
  std::vector<Color> m_colors, m_clearColors;  // the stronger one first
  bool m_isClear = false;
};
