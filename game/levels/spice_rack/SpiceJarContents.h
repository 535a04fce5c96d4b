#pragma once
#include "engine/core/Component.h"
#include "game/levels/spice_rack/SpiceJars.h"
#include "game/levels/spice_rack/SpiceJarsData.h"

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
  void Init(const SpiceJarsData::JarConfig& config, const SpiceJars::JarGroupDetails& group, const SpiceJars::Jar& jar,
            bool isSecondHalf, float strength);

  // Later it holds what belongs into another place: it flows there, and takes on that colour.
  void Settle(const SpiceJars::JarGroupDetails& group, int place, bool isSecondHalf, float strength);

  // As it looks: by how high it lies, and by its highest point.
  float Fullness() const { return Fullness(m_surface); }
  float FullnessOf(const SpiceJars::JarGroupDetails& group, const SpiceJars::Jar& jar) const;  // if it held that
  // Of the surface, at 0 to 1 from side to side, as a part of the jar's height.
  float HeightAt(float u) const { return HeightAt(m_surface, u); }
  Color Ink() const;

 protected:
  void LateUpdate() override;

 private:
  struct Surface {
    Curve curve;
    Vec2 section;  // of the curve, from side to side
    std::vector<float> dips;
  };
  static Surface SurfaceOf(const SpiceJars::JarGroupDetails& group, int place, const std::vector<float>& dips);
  float Fullness(const Surface& surface) const;
  float HeightAt(const Surface& surface, float u) const;
  Asset<Sprite> CurveTexture(int width) const;
  void ShowColors();

  Surface m_surface;
  std::vector<Color> m_colors, m_clearColors;  // the stronger one first
  Color m_settled, m_clearSettled;             // once it has
  float m_strength = 1;
  bool m_isClear = false;
};
