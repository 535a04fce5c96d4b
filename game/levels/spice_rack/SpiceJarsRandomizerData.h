#pragma once
#include "engine/maths/Curve.h"
#include "game/layouts/ColorSchemesData.h"
#include "game/levels/spice_rack/SpiceJarsData.h"

// From what a day fills its spice jars.
class SpiceJarsRandomizerData : public Component {
 public:
  struct SurfaceCurve {
    Curve curve;           // of the powder, through all jars
    Asset<Sprite> relief;  // what else is seen in it
    Asset<Sprite> dream;   // which the cat has of it
    RECORD(curve, relief, dream)
  };
  struct JarCountColorGradientSteps {
    int jarCount = 0;
    std::vector<float> gradientStrengths;  // by colour: how much of the nearer one
    RECORD(jarCount, gradientStrengths)
  };

  Ref<SpiceJarsData> JarConfigsData;
  Vec2Int JarCountRange{5, 9};                                         // in each row
  std::vector<SurfaceCurve> JarContentSurfaceCurves;                   // at least two
  std::vector<JarCountColorGradientSteps> JarCountGradientColorSteps;  // other counts go evenly from colour to colour
  std::vector<Color> BackgroundColorExclusions;
  std::vector<ColorSchemesData::ColorSet> MutuallyExclusiveColors;  // no two of a set come in one row
  SETTINGS(Component, JarConfigsData, JarCountRange, JarContentSurfaceCurves, JarCountGradientColorSteps,
           BackgroundColorExclusions, MutuallyExclusiveColors)

  std::vector<float> GetJarCountGradientSteps(int jarCount) const;  // empty when there are none for so many
};
