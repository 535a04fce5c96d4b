#include "game/behaviours/looks/Dusk.h"

#include <cmath>

#include "engine/render/Painter.h"
#include "engine/render/Sprite.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/behaviours/looks/LightInk.h"

REGISTER_COMPONENT(Dusk)

static constexpr float kCell = 0.25f;                        // units
static constexpr std::array kSteps = {0.15f, 0.38f, 0.67f};  // how much light it takes for each
static constexpr std::array kGains = {0.36f, 0.3f, 0.34f};   // what each adds, of the lamp's own

// For cells in which a step begins.
static const Shader s_lamplight("Lamplight",
                                (std::string(R"(
    uniform vec4 _Shade, _Light, _Steps, _Gains;
    uniform sampler2D _Grain;
    uniform float _Scale;  // its pixels to one of the screen
    uniform vec2 _Shift;)") + LightInk::kOf)
                                    .c_str(),
                                R"(
    vec2 pixel = mod(gl_FragCoord.xy * _Scale + _Shift, vec2(textureSize(_Grain, 0)));
    float grain = texelFetch(_Grain, ivec2(pixel), 0).a;
    vec3 steps = clamp((spot.x - _Steps.rgb) * (3.0 / _Steps.a) + grain * 5.0 - 2.0, 0.0, 1.0);
    return inkOf(mix(_Shade.rgb, _Light.rgb, dot(steps, _Gains.rgb)));)",
                                true);

Dusk::Dusk() : m_edges(s_lamplight) {
  sortingLayer = SortingLayer::Light;
  m_edges.Set("_Gains", Color{kGains[0], kGains[1], kGains[2]});
}

void Dusk::Show(DrawOrder& list, const Surroundings& around) const {
  if (around.opacity > 0) list.Add(*this, around, sortingLayer, sortingOrder);
}

int Dusk::StepsAt(std::initializer_list<float> corners) const {
  const auto [least, most] = std::minmax(corners);
  int steps = 0;
  for (const float step : kSteps) {
    if (most < step - softness) break;
    if (least < step + softness) return -1;
    ++steps;
  }
  return steps;
}

void Dusk::Measure(const Rect& view) const {
  auto cell = [](float at) { return static_cast<int>(std::floor(at / kCell)); };
  m_left = cell(view.min.x), m_bottom = cell(view.min.y);
  m_columns = cell(view.max.x) + 1 - m_left, m_rows = cell(view.max.y) + 1 - m_bottom;
  const int width = m_columns + 1;
  m_cells.assign(width * (m_rows + 1), {1, 0});  // at first, what the lamps leave dark
  for (const Lamp* lamp : Lamp::Lit()) {
    const Vec2 at = lamp->object().Position().xy() * (1 / kCell) - Vec2(m_left, m_bottom);
    const float reach = lamp->Reach() / kCell;
    const int right = std::min(static_cast<int>(at.x + reach), m_columns);
    const int top = std::min(static_cast<int>(at.y + reach), m_rows);
    for (int y = std::max(static_cast<int>(at.y - reach), 0); y <= top; ++y)
      for (int x = std::max(static_cast<int>(at.x - reach), 0); x <= right; ++x)
        m_cells[y * width + x].light *= std::min(1.0f, Length(Vec2(x, y) - at) / reach);
  }
  for (int y = m_rows; y >= 0; --y)
    for (int x = m_columns; x >= 0; --x) {
      Cell& here = m_cells[y * width + x];
      if (here.light == 1) {
        here.light = 0;
      } else {  // the knife slips a little
        const float across = (m_left + x) * kCell, up = (m_bottom + y) * kCell;
        here.light = 1.0f - here.light + 0.012f * (std::sin(across * 1.9f + up * 0.7f) + std::sin(up * 2.3f - across));
      }
      if (x < m_columns && y < m_rows)
        here.steps = StepsAt({here.light, (&here)[1].light, (&here)[width].light, (&here)[width + 1].light});
    }
}

void Dusk::Draw(Painter& painter, const Surroundings& around) const {
  if (!grain || !material) return;
  const Shot& view = painter.View();
  Measure(view.View());
  auto corner = [&](int x, int y) {
    const Vec2 place{(m_left + x) * kCell, (m_bottom + y) * kCell};
    return Painter::Corner{place, {{m_cells[y * (m_columns + 1) + x].light, 0}, {}}};
  };
  auto fill = [&](int x, int y, int end, Color color) {
    const Painter::Corner corners[] = {corner(x, y), corner(end, y), corner(end, y + 1), corner(x, y + 1)};
    painter.Fan(corners, color);
  };
  auto stepsAt = [&](int x, int y) { return m_cells[y * (m_columns + 1) + x].steps; };

  const Color shade = Lerp(Color{}, material->Get<Color>("_Shade"), around.opacity);
  const Color light = Lerp(Color{}, material->Get<Color>("_Light"), around.opacity);
  m_edges.Set("_Steps", Color{kSteps[0], kSteps[1], kSteps[2], softness});
  m_edges.Set("_Shade", shade);
  m_edges.Set("_Light", light);
  m_edges.Set("_Grain", grain);
  m_edges.Set("_Scale", grain->pixelsPerUnit / view.pixelsPerUnit);
  m_edges.Set("_Shift", view.ToWorld({}) * grain->pixelsPerUnit);
  painter.Use(&m_edges);
  for (int y = 0; y < m_rows; ++y)
    for (int x = 0; x < m_columns; ++x)
      if (stepsAt(x, y) < 0) fill(x, y, x + 1, {});

  Color colors[4] = {LightInk::Of(shade)};
  float part = 0;
  for (int i = 0; i < 3; ++i) colors[i + 1] = LightInk::Of(Lerp(shade, light, part += kGains[i]));
  painter.Use(&LightInk::Flat());
  for (int y = 0; y < m_rows; ++y)
    for (int x = 0, end; x < m_columns; x = end) {
      const int steps = stepsAt(x, y);
      for (end = x + 1; end < m_columns && stepsAt(end, y) == steps;) ++end;
      if (steps >= 0) fill(x, y, end, colors[steps]);
    }
}
