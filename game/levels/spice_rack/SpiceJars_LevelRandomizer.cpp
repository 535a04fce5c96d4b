#include "game/levels/spice_rack/SpiceJars_LevelRandomizer.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(SpiceJarsRandomizerData)
REGISTER_COMPONENT(SpiceJars_LevelRandomizer)

std::vector<float> SpiceJarsRandomizerData::GetJarCountGradientSteps(int jarCount) const {
  const auto steps = std::ranges::find(JarCountGradientColorSteps, jarCount, &JarCountColorGradientSteps::jarCount);
  return steps == JarCountGradientColorSteps.end() ? std::vector<float>() : steps->gradientStrengths;
}

bool SpiceJars_LevelRandomizer::MayMix(Color one, Color other) const {
  return std::ranges::none_of(RngData->MutuallyExclusiveColors, [&](const ColorSchemesData::ColorSet& set) {
    return Helpers::Contains(set.Colors, one) && Helpers::Contains(set.Colors, other);
  });
}

// For Colour Assist: from nearly white to nearly black.
static std::vector<Color> Clearer(const std::vector<Color>& pair) {
  constexpr float clearly = 0.62f;
  const auto light = [](Color color) { return 0.3f * color.r + 0.59f * color.g + 0.11f * color.b; };
  const Color white{1, 1, 1, 1}, black{0, 0, 0, 1};
  const bool isFirstLighter = light(pair[0]) > light(pair[1]);
  return {Lerp(pair[0], isFirstLighter ? white : black, clearly),
          Lerp(pair[1], isFirstLighter ? black : white, clearly)};
}

SpiceJars SpiceJars_LevelRandomizer::Draw(Random& random) {
  const auto choose = [&] {
    SelectLevelColors(random, JARS_LIDS_COLOR_COUNT + JARS_CONTENTS_COLOR_COUNT);
    return LevelColors;
  };
  const auto canBeToldApart = [&](const std::vector<Color>& colors) {
    return MayMix(colors.at(SET_ONE_COLOR_A), colors.at(SET_ONE_COLOR_B)) &&
           MayMix(colors.at(SET_TWO_COLOR_A), colors.at(SET_TWO_COLOR_B));
  };
  const std::vector<Color> colors = DrawLegal("colours of spices", choose, canBeToldApart);
  const auto curves = Extensions::Shuffled(random, RngData->JarContentSurfaceCurves);
  const int jarCount = Extensions::RandomRange(random, RngData->JarCountRange);
  const auto type = Extensions::RandomElement(random, RngData->JarConfigsData->GetJarConfigs(jarCount));

  SpiceJars spices;
  spices.wallColor = BackgroundColor();
  for (const int first : {SET_ONE_COLOR_A, SET_TWO_COLOR_A}) {
    const SpiceJarsRandomizerData::SurfaceCurve& surface = curves.at(spices.jarGroupsDetails.size());
    SpiceJars::JarGroupDetails& group = spices.jarGroupsDetails.emplace_back();
    group.configID = type.ID;
    group.jarCount = jarCount;
    group.lidColor = colors.at(LID_COLOUR);
    group.contentColors = {colors.at(first), colors.at(first + 1)};
    group.clearColors = Clearer(group.contentColors);
    group.gradientColorStrengths = RngData->GetJarCountGradientSteps(jarCount);
    group.heightCurve = surface.curve;
    group.relief = surface.relief;
    group.dream = surface.dream;
  }
  return spices;
}
