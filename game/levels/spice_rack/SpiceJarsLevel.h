#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/spice_rack/SpiceJars.h"

class JarsContainer;
class SpiceJarsData;
class SpriteRenderer;

// Spices on two boards, in order by their colour, or when the surface of their powder runs on from jar to jar.
class SpiceJarsLevel : public LaidOutLevel<SpiceJars> {
 public:
  Ref<SpiceJarsData> JarConfigsData;
  std::vector<Ref<JarsContainer>> JarContainers;  // from the top
  Vec2 NoiseStepRange{15, 30};
  int HeightCurveBumpCount = 10;
  Ref<SpriteRenderer> Wall;  // takes the colour of a day; may be empty
  SETTINGS(LaidOutLevel, layout, JarConfigsData, JarContainers, NoiseStepRange, HeightCurveBumpCount, Wall)

  SpiceJarsLevel() { startsAlike = true; }
  SpiceJars Draw(Random& random) const override;  // the jars
  void Init(const SpiceJars& jars) override;

 private:
  std::vector<SpiceJars::Jar> DrawRow(Random& random, int count) const;
};
