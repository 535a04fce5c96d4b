#include "game/behaviours/looks/Daylight.h"

#include "engine/render/Painter.h"
#include "engine/render/Pixels.h"
#include "engine/render/Sprite.h"
#include "game/behaviours/looks/LightInk.h"

REGISTER_COMPONENT(Daylight)

static const Shader s_sunlight("Sunlight", (std::string("uniform vec4 _Light;") + LightInk::kOf).c_str(),
                               "return inkOf(mix(vec3(1.0), _Light.rgb, texture(_MainTex, spot).a * tint.a));", true);

// Into squares, and those in a row that are alike into one. What is empty is left out.
void Daylight::CutPieces() const {
  constexpr int side = 16;
  const Pixels picture = sprite->Read();
  enum { Empty, Mixed, Full };
  auto kindOf = [&](int left, int top) {
    int full = 0, empty = 0, all = 0;
    for (int y = std::max(top - 1, 0); y < std::min(top + side + 1, picture.height); ++y)  // edges are smoothed
      for (int x = std::max(left - 1, 0); x < std::min(left + side + 1, picture.width); ++x, ++all) {
        const std::uint32_t cover = picture.At(x, y) >> 24;
        full += cover > 250, empty += cover < 5;
      }
    return full == all ? Full : empty == all ? Empty : Mixed;
  };
  m_pieces.clear();
  for (int top = 0; top < picture.height; top += side)
    for (int left = 0, end; left < picture.width; left = end) {
      const int kind = kindOf(left, top);
      for (end = left + side; end < picture.width && kindOf(end, top) == kind;) end += side;
      end = std::min(end, picture.width);
      const auto bottom = static_cast<float>(picture.height - std::min(top + side, picture.height));
      const Rect pixels{{static_cast<float>(left), bottom},
                        {static_cast<float>(end), static_cast<float>(picture.height - top)}};
      if (kind != Empty) m_pieces.push_back({pixels, kind == Full});
    }
  m_cut = sprite;
}

void Daylight::Draw(Painter& painter, const Surroundings& around) const {
  const SpritePlace* found = sprite && material ? painter.sprites.Find(*sprite) : nullptr;
  if (!found) return;
  if (m_cut != sprite) CutPieces();
  const float opacity = color.a * around.opacity;
  const Rect area = sprite->Bounds();
  const Vec2 scale = area.Size() / sprite->size;
  auto paint = [&](bool isFull, Color ink) {
    for (const Piece& piece : m_pieces) {
      if (piece.isFull != isFull) continue;
      const Rect seen = Common(piece.pixels, found->ink);  // around that lie other pictures
      if (seen.IsEmpty()) continue;
      const auto& [min, max] = seen;
      const Vec2 of[] = {min, {max.x, min.y}, max, {min.x, max.y}};
      Painter::Corner corners[4];
      for (int i = 0; i < 4; ++i) corners[i] = {around.place(area.min + of[i] * scale), found->OnTexture(of[i])};
      painter.Fan(*found->texture, corners, ink, {false, true});
    }
  };
  paint(false, {1, 1, 1, opacity});
  painter.Use(&LightInk::Flat());
  paint(true, LightInk::Of(Lerp(Color{}, material->Get<Color>("_Light"), opacity)));
}
