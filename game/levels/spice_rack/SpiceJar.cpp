#include "game/levels/spice_rack/SpiceJar.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/spice_rack/SpiceJarContents.h"

REGISTER_COMPONENT(SpiceJar)

// How much it has of its half's colour: the less, the nearer it belongs to the middle of the row.
static float StrengthAt(int place, const SpiceJars::JarGroupDetails& group) {
  if (place < static_cast<int>(group.gradientColorStrengths.size())) return group.gradientColorStrengths[place];
  const float way = static_cast<float>(place) / static_cast<float>(group.jars.size() - 1);
  return std::max(way, 1 - way);
}

static bool IsInSecondHalf(int place, const SpiceJars::JarGroupDetails& group) {
  return place >= static_cast<int>(group.jars.size()) / 2;
}

void SpiceJar::Init(const SpiceJarsData::JarConfig& config, const SpiceJars::JarGroupDetails& group, int number) {
  const SpiceJars::Jar& jar = group.jars.at(number);
  GradientSectionIndex = jar.gradientSection;
  HeightCurveSectionIndex = jar.heightCurveSection;

  BodySprite->sprite = config.Body;
  constexpr float rim = 0.08f;  // of glass, at either side
  auto& box = object().Need<BoxCollider>();
  box.SetSize({config.Body->Units().x - 2 * rim, box.Size().y});
  LidSprite->sprite = config.Lid;
  LidSprite->color = group.lidColor;
  const Vec3 lid = LidSprite->object().Position();
  LidSprite->object().SetPosition({lid.x, BodySprite->WorldBounds().Max().y, lid.z});
  if (Label && GradientSectionIndex < static_cast<int>(group.labels.size()))
    Label->sprite = group.labels[GradientSectionIndex];

  Contents->Init(config, group, jar, IsInSecondHalf(GradientSectionIndex, group),
                 StrengthAt(GradientSectionIndex, group));
}

void SpiceJar::Settle(const SpiceJars::JarGroupDetails& group, int byPowder, int byColour) {
  HeightCurveSectionIndex = byPowder;
  GradientSectionIndex = byColour;
  Contents->Settle(group, byPowder, IsInSecondHalf(byColour, group), StrengthAt(byColour, group));
  constexpr float degrees = 7, seconds = 0.9f;
  TheTweens.TurnBy(object(), degrees, seconds, {.ease = Ease::Punch});  // it is shaken until the powder lies so
}
