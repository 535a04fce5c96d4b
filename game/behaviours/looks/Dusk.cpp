#include "game/behaviours/looks/Dusk.h"

#include "engine/render/Painter.h"
#include "engine/render/SpriteShape.h"
#include "game/behaviours/looks/Lamp.h"

REGISTER_COMPONENT(Dusk)

// What the lamps reach together falls into three flat steps, with grain between them. A lamp is its place on the screen
// and 1, all divided by its reach.
static const Shader s_lamplight("Lamplight", R"(
    uniform vec4 _Shade, _Light, _Lamp0, _Lamp1, _Lamp2, _Lamp3;
    float darkBeside(vec4 lamp) {
      vec2 away = gl_FragCoord.xy * lamp.z - lamp.xy;
      float near = max(0.0, 1.0 - dot(away, away));
      return 1.0 - near * near;
    })",
                                R"(
    float dark = darkBeside(_Lamp0) * darkBeside(_Lamp1) * darkBeside(_Lamp2) * darkBeside(_Lamp3);
    float grain = texelFetch(_MainTex, ivec2(spot * vec2(textureSize(_MainTex, 0))), 0).a;
    vec3 steps = clamp(grain * vec3(2.3, 5.0, 8.0) - dark * 33.0 + vec3(29.8, 18.6, 3.9), 0.0, 1.0);
    vec3 light = mix(_Shade.rgb, _Light.rgb, dot(steps, vec3(0.35, 0.3, 0.35)));
    float more = max(max(light.r, light.g), max(light.b, 1.0)) - 1.0;  // than there is
    return vec4(light - more, 1.0 - more);)",
                                true);
static const Shader s_shade("Shade", "", "return tint;", true);  // far from all lamps, and much faster

void Dusk::Show(DrawOrder& list, const Surroundings& around) const {
  list.Add(*this, around, sortingLayer, sortingOrder);
}

void Dusk::Draw(Painter& painter, const Surroundings&) const {
  if (!grain || !material) return;
  const Camera& view = painter.View();
  Rect lit;  // around all that is
  for (std::size_t i = 0; i < 4; ++i) {
    Color uniform{-9, -9, 0};  // none
    if (i < Lamp::Lit().size()) {
      const Lamp& lamp = *Lamp::Lit()[i];
      const Vec2 at = lamp.object().Position().xy();
      const Rect reached = Rect::Around(at, Vec2{2, 2} * lamp.Reach());
      lit = lit.IsEmpty() ? reached : Joined(lit, reached);
      const float scale = 1 / (lamp.Reach() * view.PixelsPerUnit());
      const Vec2 onScreen = view.WorldToScreen(at) * scale;
      uniform = {onScreen.x, onScreen.y, scale};
    }
    material->Set("_Lamp" + std::to_string(i), uniform);
  }
  const Rect all = view.View();
  lit = Common(all, lit);
  if (lit.IsEmpty()) lit = {all.min, all.min};
  PaintSprite(painter, {}, *grain, {lit, {}, DrawMode::Endless, 0, lit.min / grain->Units()});

  static const Material shade(s_shade);
  painter.Use(&shade);
  auto fill = [&](Vec2 a, Vec2 b) {
    const Painter::Corner corners[] = {{a, {}}, {{b.x, a.y}, {}}, {b, {}}, {{a.x, b.y}, {}}};
    if (a.x < b.x && a.y < b.y) painter.Fan(corners, material->Get<Color>("_Shade"));
  };
  fill(all.min, {lit.min.x, all.max.y});
  fill({lit.max.x, all.min.y}, all.max);
  fill({lit.min.x, all.min.y}, {lit.max.x, lit.min.y});
  fill({lit.min.x, lit.max.y}, {lit.max.x, all.max.y});
}
