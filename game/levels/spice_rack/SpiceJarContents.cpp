#include "game/levels/spice_rack/SpiceJarContents.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/render/Material.h"
#include "engine/render/Pixels.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(SpiceJarContents)

// Powder in two inks, coarser or finer in its grain. Its surface is as high as _CurveTex is bright; _Relief lies in it,
// as seen through all jars from _Section.x to _Section.y.
static const Shader s_spice("Spice", R"(
    uniform sampler2D _CurveTex, _Relief;
    uniform vec4 _Color1, _Color2;
    uniform vec2 _Section, _ReliefArea;
    uniform float _Color1_Strength, _NoiseStep, _HasRelief;
    float grain(vec2 p) { return fract(sin(dot(floor(p), vec2(12.9898, 78.233))) * 43758.5453); })",
                            R"(
    float below = texture(_CurveTex, vec2(inPicture.x, 0.5)).r - inPicture.y;
    float edge = max(fwidth(below), 0.0005);
    vec4 powder = vec4(mix(_Color2.rgb, _Color1.rgb, _Color1_Strength), 1.0);
    powder.rgb *= 1.0 - 0.1 * step(0.82, grain(inPicture * vec2(8.0, 13.5) * _NoiseStep));  // speckled
    powder.rgb *= 1.0 + 0.1 * (1.0 - smoothstep(0.012, 0.018, below));                      // worn at its rim
    vec2 inRelief = vec2(mix(_Section.x, _Section.y, inPicture.x), (inPicture.y - _ReliefArea.x) / (_ReliefArea.y - _ReliefArea.x));
    vec4 relief = texture(_Relief, inRelief) * _HasRelief * step(0.0, inRelief.y) * step(inRelief.y, 1.0);
    powder.rgb = powder.rgb * (1.0 - relief.a) + relief.rgb;
    return powder * texture(_MainTex, spot).a * tint * clamp(below / edge + 0.5, 0.0, 1.0);)");

void SpiceJarContents::Init(Asset<Sprite> jarMask, const SpiceJars::JarGroupDetails& group, const SpiceJars::Jar& jar,
                            bool isSecondHalf, float strength) {
  m_surface = SurfaceOf(group, jar);

  auto material = std::make_shared<Material>(s_spice);
  material->Set("_CurveTex", CurveTexture(static_cast<int>(jarMask->size.x)));
  material->Set("_Relief", group.relief ? group.relief : jarMask);
  material->Set("_HasRelief", group.relief ? 1.0f : 0.0f);
  material->Set("_ReliefArea", ReliefArea);
  material->Set("_Section", m_surface.section);
  material->Set("_NoiseStep", jar.noiseStep);
  material->Set("_Color1_Strength", strength);
  auto& renderer = *object().Get<SpriteRenderer>();
  renderer.sprite = jarMask;
  renderer.material = material;

  m_colors = group.contentColors;
  m_clearColors = group.clearColors.empty() ? m_colors : group.clearColors;
  for (std::vector<Color>* colors : {&m_colors, &m_clearColors})
    if (isSecondHalf) std::swap(colors->at(0), colors->at(1));
  ShowColors();
}

void SpiceJarContents::ShowColors() {
  m_isClear = Sprite::isClear;
  const std::vector<Color>& colors = m_isClear ? m_clearColors : m_colors;
  Material& material = *object().Get<SpriteRenderer>()->material;
  material.Set("_Color1", colors.at(0));
  material.Set("_Color2", colors.at(1));
}

void SpiceJarContents::LateUpdate() {
  if (m_isClear != Sprite::isClear) ShowColors();
}

SpiceJarContents::Surface SpiceJarContents::SurfaceOf(const SpiceJars::JarGroupDetails& group,
                                                      const SpiceJars::Jar& jar) {
  const auto count = static_cast<float>(group.jarCount), place = static_cast<float>(jar.heightCurveSection);
  return {group.heightCurve, {place / count, (place + 1) / count}, jar.dips};
}

// Dips end in nothing at both sides, so that slices meet.
float SpiceJarContents::HeightAt(const Surface& surface, float u) const {
  const auto& [curve, section, dips] = surface;
  const float height = Clamp01(curve.At(Lerp(section.x, section.y, u)));
  const int count = static_cast<int>(dips.size());
  const int dip = std::min(static_cast<int>(u * static_cast<float>(count)), count - 1);
  const float depth = count ? BumpHeight * dips[dip] : 0;
  const float phase = u * static_cast<float>(count) - static_cast<float>(dip);
  return CurveYNormal - CurveHeightNormal / 2 + height * CurveHeightNormal - std::sin(phase * kPi) * depth;
}

float SpiceJarContents::FullnessOf(const SpiceJars::JarGroupDetails& group, const SpiceJars::Jar& jar) const {
  return Fullness(SurfaceOf(group, jar));
}

float SpiceJarContents::Fullness(const Surface& surface) const {
  constexpr int samples = 20;
  float sum = 0, highest = 0;
  for (int i = 0; i <= samples; ++i) {
    const float height = HeightAt(surface, static_cast<float>(i) / samples);
    sum += height;
    highest = std::max(highest, height);
  }
  return sum / (samples + 1) + highest;
}

Asset<Sprite> SpiceJarContents::CurveTexture(int width) const {
  Pixels pixels(width, 4);
  for (int x = 0; x < width; ++x) {
    const float height = HeightAt(static_cast<float>(x) / static_cast<float>(width - 1));
    const auto bright = static_cast<std::uint32_t>(std::lround(Clamp01(height) * 255));
    for (int y = 0; y < pixels.height; ++y) pixels.At(x, y) = 0xff000000 | bright;
  }
  return std::make_shared<Sprite>("Curve of " + object().name, std::move(pixels));
}
