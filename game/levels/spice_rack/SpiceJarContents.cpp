#include "game/levels/spice_rack/SpiceJarContents.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/render/Material.h"
#include "engine/render/Pixels.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(SpiceJarContents)

// Powder in two inks, coarser or finer in its grain. Its surface is as high as _CurveTex is bright; _Relief lies in it,
// as seen through all jars from _Section.x to _Section.y. As it settles, all of this goes over into what is _Settled.
static const Shader s_spice("Spice", R"(
    uniform sampler2D _CurveTex, _SettledCurveTex, _Relief;
    uniform vec4 _Color1, _Color2, _SettledColor;
    uniform vec2 _Section, _SettledSection, _ReliefArea;
    uniform float _Color1_Strength, _NoiseStep, _HasRelief, _Settled, _Spacing;
    float grain(vec2 p) { return fract(sin(dot(floor(p), vec2(12.9898, 78.233))) * 43758.5453); }
    vec4 relief(vec2 section, vec2 inSlice) {
      vec2 at = vec2(mix(section.x, section.y, inSlice.x), (inSlice.y - _ReliefArea.x) / (_ReliefArea.y - _ReliefArea.x));
      return texture(_Relief, at) * _HasRelief * step(0.0, at.y) * step(at.y, 1.0);
    })",
                            R"(
    vec2 inSlice = vec2(0.5 + (inPicture.x - 0.5) / _Spacing, inPicture.y);  // only glass hides what lies between
    vec2 across = vec2(inSlice.x, 0.5);
    float below = mix(texture(_CurveTex, across).r, texture(_SettledCurveTex, across).r, _Settled) - inPicture.y;
    below += 0.16 * _Settled * (1.0 - _Settled) * sin(12.0 * inSlice.x - 25.0 * _Settled);  // it ripples meanwhile
    float edge = max(fwidth(below), 0.0005);
    vec4 powder = vec4(mix(mix(_Color2.rgb, _Color1.rgb, _Color1_Strength), _SettledColor.rgb, _Settled), 1.0);
    powder.rgb *= 1.0 - 0.1 * step(0.82, grain(inPicture * vec2(8.0, 13.5) * _NoiseStep));  // speckled
    powder.rgb *= 1.0 + 0.1 * (1.0 - smoothstep(0.012, 0.018, below));                      // worn at its rim
    vec4 lines = mix(relief(_Section, inSlice), relief(_SettledSection, inSlice), _Settled);
    powder.rgb = powder.rgb * (1.0 - lines.a) + lines.rgb;
    return powder * texture(_MainTex, spot).a * tint * clamp(below / edge + 0.5, 0.0, 1.0);)");

void SpiceJarContents::Init(const SpiceJarsData::JarConfig& config, const SpiceJars::JarGroupDetails& group,
                            const SpiceJars::Jar& jar, bool isSecondHalf, float strength) {
  m_surface = SurfaceOf(group, jar.heightCurveSection, jar.dips);

  auto material = std::make_shared<Material>(s_spice);
  const Asset<Sprite> curve = CurveTexture(static_cast<int>(config.Mask->size.x));
  material->Set("_CurveTex", curve);
  material->Set("_SettledCurveTex", curve);
  material->Set("_SettledSection", m_surface.section);
  material->Set("_Settled", 0.0f);
  material->Set("_Spacing", config.SpacingScale);
  material->Set("_Relief", group.relief ? group.relief : config.Mask);
  material->Set("_HasRelief", group.relief ? 1.0f : 0.0f);
  material->Set("_ReliefArea", ReliefArea);
  material->Set("_Section", m_surface.section);
  material->Set("_NoiseStep", jar.noiseStep);
  material->Set("_Color1_Strength", strength);
  auto& renderer = object().Need<SpriteRenderer>();
  renderer.sprite = config.Mask;
  renderer.material = material;

  m_strength = strength;
  m_colors = group.contentColors;
  m_clearColors = group.clearColors.empty() ? m_colors : group.clearColors;
  for (std::vector<Color>* colors : {&m_colors, &m_clearColors})
    if (isSecondHalf) std::swap(colors->at(0), colors->at(1));
  ShowColors();
}

void SpiceJarContents::Settle(const SpiceJars::JarGroupDetails& group, int place, bool isSecondHalf, float strength) {
  constexpr float seconds = 1.2f;
  const auto& renderer = object().Need<SpriteRenderer>();
  m_surface = SurfaceOf(group, place, m_surface.dips);
  auto blend = [=](const std::vector<Color>& colors) {
    return Lerp(colors.at(isSecondHalf ? 0 : 1), colors.at(isSecondHalf ? 1 : 0), strength);
  };
  m_settled = blend(group.contentColors);
  m_clearSettled = group.clearColors.empty() ? m_settled : blend(group.clearColors);
  ShowColors();

  const std::shared_ptr<Material> material = renderer.material;
  material->Set("_SettledCurveTex", CurveTexture(static_cast<int>(renderer.sprite->size.x)));
  material->Set("_SettledSection", m_surface.section);
  auto flow = [material](float part, float) { material->Set("_Settled", part); };
  TheTweens.Value(0, 1, seconds, {.ease = Ease::InOutQuad, .onStep = {this, flow}, .on = &object()});
}

void SpiceJarContents::ShowColors() {
  m_isClear = Sprite::isClear;
  const std::vector<Color>& colors = m_isClear ? m_clearColors : m_colors;
  Material& material = *object().Need<SpriteRenderer>().material;
  material.Set("_Color1", colors.at(0));
  material.Set("_Color2", colors.at(1));
  material.Set("_SettledColor", m_isClear ? m_clearSettled : m_settled);
}

Color SpiceJarContents::Ink() const {
  const std::vector<Color>& colors = m_isClear ? m_clearColors : m_colors;
  return Lerp(colors.at(1), colors.at(0), m_strength);
}

void SpiceJarContents::LateUpdate() {
  if (m_isClear != Sprite::isClear) ShowColors();
}

SpiceJarContents::Surface SpiceJarContents::SurfaceOf(const SpiceJars::JarGroupDetails& group, int place,
                                                      const std::vector<float>& dips) {
  const auto count = static_cast<float>(group.jarCount), left = static_cast<float>(place);
  return {group.heightCurve, {left / count, (left + 1) / count}, dips};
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
  return Fullness(SurfaceOf(group, jar.heightCurveSection, jar.dips));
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
