#pragma once
#include <string>
#include <vector>

#include "engine/core/Settings.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Vector.h"
#include "engine/render/Sprite.h"

// What stands on the boards, a group on each.
struct SpiceJars {
  struct Jar {                   // drawn at each start
    int gradientSection = 0;     // its place when they stand by colour
    int heightCurveSection = 0;  // and when their powder runs on
    std::vector<float> dips;     // in its surface, 0 to 1
    float noiseStep = 0;         // how fine its grain is
  };
  struct JarGroupDetails {
    std::string configID;  // the type of the jars; empty: one that as many may stand in a row of
    int jarCount = 6;
    Color lidColor;
    std::vector<Color> contentColors;           // two, from one to the other
    std::vector<Color> clearColors;             // likewise, easier to tell apart; empty: the same
    std::vector<float> gradientColorStrengths;  // by colour: how much of the nearer one; empty: evenly
    Curve heightCurve;                          // of the powder, through all jars: 0 to 1, over 0 to 1
    int hillJars = 0;      // so many hold a whole hill, and these may stand in any order; 0: it is all one hill
    Asset<Sprite> relief;  // what else is seen in the powder, through all jars; may be empty
    Asset<Sprite> dream;   // of all that, on a day
    std::vector<Asset<Sprite>> labels;  // by colour; may be empty
    RECORD(configID, jarCount, lidColor, contentColors, clearColors, gradientColorStrengths, heightCurve, hillJars,
           relief, dream, labels)

    std::vector<Jar> jars;
  };
  std::vector<JarGroupDetails> jarGroupsDetails;
  Color wallColor;  // on a day
  RECORD(jarGroupsDetails, wallColor)
};
