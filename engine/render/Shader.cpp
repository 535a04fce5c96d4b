#include "engine/render/Shader.h"

#include <cctype>
#include <map>

static std::map<std::string, const Shader*, std::less<>>& Shaders() {
  static std::map<std::string, const Shader*, std::less<>> all;  // inside, since constants of other files come first
  return all;
}

Shader::Shader(const char* name, const char* properties, const char* colorOf, bool lights)
    : m_name(name), m_properties(properties), m_colorOf(colorOf), m_lights(lights) {
  Shaders()[m_name] = this;
}

const Shader* Shader::Find(std::string_view name) {
  auto found = Shaders().find(name);
  return found == Shaders().end() ? nullptr : found->second;
}

bool Shader::Has(std::string_view property) const {
  auto isPartOfName = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; };
  for (std::size_t at = 0; (at = m_properties.find(property, at)) != std::string::npos; ++at) {
    std::size_t end = at + property.size();
    if ((at == 0 || !isPartOfName(m_properties[at - 1])) &&
        (end == m_properties.size() || !isPartOfName(m_properties[end])))
      return !property.empty();
  }
  return false;
}

// Of each channel of the mask: as it is, the rest of it, or 1 for one that isn't used. Around the region it is empty.
static const char* const s_maskCover = R"(
uniform highp sampler2D _Mask;
uniform vec4 _MaskArea, _MaskBase, _MaskScale;
uniform vec2 _MaskShift;
float maskCover() {
  vec2 pixel = clamp(gl_FragCoord.xy, _MaskArea.xy, _MaskArea.zw) + _MaskShift;
  vec4 part = _MaskBase + _MaskScale * texelFetch(_Mask, ivec2(pixel), 0);
  return part.r * part.g * part.b * part.a;
}
)";

std::string Shader::Source(bool isCut) const {
  return "#version 300 es\nprecision highp float;\nuniform sampler2D _MainTex;\n" + m_properties +
         "\nin vec2 spot, inPicture;\nflat in vec4 tint;\nout vec4 result;\nvec4 colorOf(vec2 spot, vec4 tint) {" +
         m_colorOf + "}\n" + (isCut ? s_maskCover : "") + "void main() { result = colorOf(spot, tint)" +
         (isCut ? " * maskCover(); }" : "; }");
}

const Shader Shader::Plain("Plain", "", "return texture(_MainTex, spot) * tint;");
const Shader Shader::Missing("Missing", "", R"(
    vec2 square = mod(floor(gl_FragCoord.xy / 16.0), 2.0);
    return vec4(square.x == square.y ? vec3(1.0, 0.0, 1.0) : vec3(0.0), 1.0) * texture(_MainTex, spot).a;)");

// Each ink gets lighter by it, and black stays black.
static const Shader s_light("Light", "", "return vec4((texture(_MainTex, spot) * tint).rgb, 0.0);", true);

// A drawn line that never stands quite still. _UnscaledTime counts seconds, and -1 holds it still; _NoiseScale is the
// greatest shift in pixels of the picture.
static const Shader s_wobble("Wobble", "uniform float _UnscaledTime, _NoiseScale;", R"(
    if (_UnscaledTime < 0.0) return texture(_MainTex, spot) * tint;
    vec2 across = dFdx(spot), down = dFdy(spot);  // of the unmoved spot: it alone tells which smaller copy is sharp
    vec2 pixels = vec2(textureSize(_MainTex, 0)), p = spot * pixels;
    float drawing = floor(_UnscaledTime * 5.0);  // five drawings a second, as if made by hand
    vec2 wave = sin(p.yx * vec2(0.031, 0.037) + drawing * vec2(2.4, 3.9)) +
                0.5 * sin(p.yx * vec2(0.083, 0.071) + drawing * vec2(5.1, 1.7));
    spot += wave * (_NoiseScale / 1.5) / pixels;
    vec2 aside = 0.25 * (across + down);  // two looks a pixel: bent edges would show steps
    return 0.5 * tint * (textureGrad(_MainTex, spot + aside, across, down) +
                         textureGrad(_MainTex, spot - aside, across, down));)");
