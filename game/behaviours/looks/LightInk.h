#pragma once
#include "engine/render/Material.h"

// Light is one more ink, printed last: it multiplies what lies behind, so that black stays black.
namespace LightInk {
Color Of(Color light);   // as a shape's colour; more than 1 of it makes lighter
const Material& Flat();  // for shapes in such a colour, which need no picture

// For shaders: what `light` multiplies by, as the colour that they give.
inline constexpr char kOf[] = R"(
    vec4 inkOf(vec3 light) {
      float more = max(max(light.r, light.g), max(light.b, 1.0)) - 1.0;
      return vec4(light - more, 1.0 - more);
    })";
}  // namespace LightInk
