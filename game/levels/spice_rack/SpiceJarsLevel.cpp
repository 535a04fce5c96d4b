#include "game/levels/spice_rack/SpiceJarsLevel.h"

#include "engine/maths/Noise.h"
#include "game/helpers/Extensions.h"
#include "game/levels/spice_rack/JarsContainer.h"
#include "game/levels/spice_rack/SpiceJarsData.h"

REGISTER_COMPONENT(SpiceJarsLevel)

SpiceJars SpiceJarsLevel::Draw(Random& random) const {
  SpiceJars drawn = layout;
  for (SpiceJars::JarGroupDetails& group : drawn.jarGroupsDetails) {
    if (!JarConfigsData->Find(group.configID))
      group.configID = Extensions::RandomElement(random, JarConfigsData->GetJarConfigs(group.jarCount)).ID;
    const int most = JarConfigsData->MaxLayoutCount();
    group.jarCount = std::max(std::min(group.jarCount, most), JarsContainer::MIN_JAR_COUNT);
    group.jars.assign(group.jarCount, {});
    JarsContainer::RandomizeCurveAndGradientOrder(random, group.jars);
    for (SpiceJars::Jar& jar : group.jars) {
      for (int i = 0; i < HeightCurveBumpCount; ++i) {
        constexpr float far = 1000;
        const float x = random.Float(0, far);
        jar.dips.push_back(Noise({x, random.Float(0, far)}));
      }
      jar.noiseStep = Extensions::RandomRange(random, NoiseStepRange);
    }
  }
  return drawn;
}

void SpiceJarsLevel::Init(const SpiceJars& jars) {
  allLevelObjects.clear();
  for (std::size_t i = 0; i < jars.jarGroupsDetails.size(); ++i) {
    const SpiceJars::JarGroupDetails& group = jars.jarGroupsDetails[i];
    JarContainers.at(i)->Init(group, *JarConfigsData->Find(group.configID));
  }
}
