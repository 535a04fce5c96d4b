#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Random.h"
#include "game/levels/spice_rack/SpiceJars.h"
#include "game/levels/spice_rack/SpiceJarsData.h"

class ObjectsOrder;
class Shuffleables;
class SpiceJar;
class SpriteRenderer;

// A board with a row of jars. Its BoxCollider is as wide as they are. Those whose powder runs on from one to the next
// ring together when one of them is put there.
class JarsContainer : public Component {
 public:
  using Jars = std::vector<Ref<SpiceJar>>;

  Template Jar;  // with a SpiceJar
  Ref<::Shuffleables> Shuffleables;
  Ref<ObjectsOrder> GradientSolution;     // by colour, or by how full they are
  Ref<ObjectsOrder> HeightCurveSolution;  // as the powder runs on
  std::vector<Asset<AudioClip>> notes;    // rising
  // May be empty. Once they are in order by one thing, what the powder remembers rises here, sinks into the jars, and
  // leaves its shape there: then they are in order by the other, too.
  Ref<SpriteRenderer> vision;
  SETTINGS(Component, Jar, Shuffleables, GradientSolution, HeightCurveSolution, notes, vision)
  OPERATIONS(Component, RingJars)

  static constexpr int MIN_JAR_COUNT = 4;
  static constexpr int MAX_CONSECUTIVE_START = 3;  // so many that stand right already would give it away

  // How they stand at first: in no order that solves anything, nor nearly. Each place in `jars` gets its sections.
  static void RandomizeCurveAndGradientOrder(Random& random, std::vector<SpiceJars::Jar>& jars);

  void Init(const SpiceJars::JarGroupDetails& group, const SpiceJarsData::JarConfig& config);
  void CleanUp();
  const Asset<Sprite>& Dream() const { return m_group.dream; }  // of what the powder shows
  Jars InPlaces() const;                                        // from the left
  Jars PictureWith(const SpiceJar& jar) const;  // it, and those beside it whose powder runs on from one to the next
  void RingJars() { Ring(InPlaces()); }         // their lids, from the left: a row that is in order does so
  bool IsSpoiltByTwo() const { return !NeighboursInTheWay().empty(); }  // who stand the wrong way round by colour
  void LeanThoseTwo();                                                  // each to the other's place

 protected:
  void Enabled() override;

 private:
  void InOrder(::Shuffleables&);
  void Settle();
  void LetGo(SpiceJar& jar);
  bool RunsOn(const SpiceJar& left, const SpiceJar& right) const;
  Jars NeighboursInTheWay() const;
  void Ring(const Jars& jars);
  void AcceptByFullness();
  void AcceptOtherHills();
  bool EndsMeet() const;
  void LayoutJars(float spacingScale);

  Jars m_jars;
  int m_hillJars = 0;  // as many hold a whole hill
  SpiceJars::JarGroupDetails m_group;
  TweenId m_sinking = 0;  // of the vision
};
