#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/maths/Random.h"
#include "game/levels/spice_rack/SpiceJars.h"
#include "game/levels/spice_rack/SpiceJarsData.h"

class ObjectsOrder;
class Shuffleables;
class SpiceJar;

// A board with a row of jars. Its BoxCollider is as wide as they are.
class JarsContainer : public Component {
 public:
  Template Jar;  // with a SpiceJar
  Ref<::Shuffleables> Shuffleables;
  Ref<ObjectsOrder> GradientSolution, HeightCurveSolution;  // by colour, and as the powder runs on
  std::vector<Asset<AudioClip>> notes;                      // rising
  SETTINGS(Component, Jar, Shuffleables, GradientSolution, HeightCurveSolution, notes)
  OPERATIONS(Component, RingJars)

  static constexpr int MIN_JAR_COUNT = 4;
  static constexpr int MAX_CONSECUTIVE_START = 3;  // so many that stand right already would give it away

  // How they stand at first: in no order that solves anything, nor nearly. Each place in `jars` gets its sections.
  static void RandomizeCurveAndGradientOrder(Random& random, std::vector<SpiceJars::Jar>& jars);

  void Init(const SpiceJars::JarGroupDetails& group, const SpiceJarsData::JarConfig& config);
  void CleanUp();
  void RingJars();  // their lids, from the left: a row that is in order does so

 protected:
  void Enabled() override;

 private:
  void InOrder(::Shuffleables&) { RingJars(); }
  void AcceptOtherHills(int hillJars);
  void LayoutJars(float spacingScale);

  std::vector<Ref<SpiceJar>> m_jars;
};
