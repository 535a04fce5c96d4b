#include "game/levels/spice_rack/SpiceJarsLevel.h"

#include "engine/maths/Noise.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Extensions.h"
#include "game/levels/spice_rack/JarsByFullness.h"
#include "game/levels/spice_rack/JarsContainer.h"
#include "game/levels/spice_rack/SpiceJar.h"
#include "game/levels/spice_rack/SpiceJarContents.h"
#include "game/levels/spice_rack/SpiceJarsData.h"

REGISTER_COMPONENT(SpiceJarsLevel)

std::vector<SpiceJars::Jar> SpiceJarsLevel::DrawRow(Random& random, int count) const {
  std::vector<SpiceJars::Jar> jars(count);
  JarsContainer::RandomizeCurveAndGradientOrder(random, jars);
  for (SpiceJars::Jar& jar : jars) {
    for (int i = 0; i < HeightCurveBumpCount; ++i) {
      constexpr float far = 1000;
      const float x = random.Float(0, far);
      jar.dips.push_back(Noise({x, random.Float(0, far)}));
    }
    jar.noiseStep = Extensions::RandomRange(random, NoiseStepRange);
  }
  return jars;
}

SpiceJars SpiceJarsLevel::Draw(Random& random) const {
  SpiceJars drawn = layout;
  for (std::size_t i = 0; i < drawn.jarGroupsDetails.size(); ++i) {
    SpiceJars::JarGroupDetails& group = drawn.jarGroupsDetails[i];
    if (!JarConfigsData->Find(group.configID))
      group.configID = Extensions::RandomElement(random, JarConfigsData->GetJarConfigs(group.jarCount)).ID;
    const int most = JarConfigsData->MaxLayoutCount();
    group.jarCount = std::max(std::min(group.jarCount, most), JarsContainer::MIN_JAR_COUNT);
    const SpiceJarContents& contents = *JarContainers.at(i)->Jar->Need<SpiceJar>().Contents;
    const auto isOpen = [&](const std::vector<SpiceJars::Jar>& jars) {
      std::vector<float> fullness;
      for (const SpiceJars::Jar& jar : jars) fullness.push_back(contents.FullnessOf(group, jar));
      return !JarsByFullness::IsInOrder(fullness);
    };
    group.jars =
        DrawLegal("row of jars that are in no order yet", [&] { return DrawRow(random, group.jarCount); }, isOpen);
  }
  return drawn;
}

void SpiceJarsLevel::Init(const SpiceJars& jars) {
  allLevelObjects.clear();
  if (Wall) Wall->color = jars.wallColor;
  for (std::size_t i = 0; i < jars.jarGroupsDetails.size(); ++i) {
    const SpiceJars::JarGroupDetails& group = jars.jarGroupsDetails[i];
    JarContainers.at(i)->Init(group, *JarConfigsData->Find(group.configID));
  }
}
