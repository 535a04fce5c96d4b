#include "engine/render/WipedSprite.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Numbers.h"

static int EdgeOf(int part, int pixels) { return part * pixels / WipedSprite::kAcross; }
static int PartAt(int pixel, int pixels) { return ((pixel + 1) * WipedSprite::kAcross - 1) / pixels; }

WipedSprite::WipedSprite(const Sprite& original)
    : m_first(original.Read()), m_shown(std::make_shared<Sprite>(original.name, m_first)) {
  m_shown->pivot = original.pivot;
  m_shown->pixelsPerUnit = original.pixelsPerUnit;
  for (int y = 0; y < m_first.height; ++y)
    for (int x = 0; x < m_first.width; ++x)
      m_firstInk[PartAt(y, m_first.height) * kAcross + PartAt(x, m_first.width)] += m_first.At(x, y) >> 24;
  m_ink = m_firstInk;
}

void WipedSprite::Show(const Pixels& all) { m_shown->Repaint({0, 0, all.width, all.height}).data = all.data; }

void WipedSprite::Restore() {
  Show(m_first);
  m_ink = m_firstInk;
}

void WipedSprite::Clear() {
  Show(Pixels(m_first.width, m_first.height));
  m_ink = {};
}

int WipedSprite::PartsWithInk() const {
  constexpr int trace = 20;  // a twentieth
  int count = 0;
  for (std::size_t i = 0; i < m_ink.size(); ++i) count += m_ink[i] * trace > m_firstInk[i];
  return count;
}

void WipedSprite::Wipe(Vec2 from, Vec2 to, float width, float strength) {
  const int columns = m_first.width, rows = m_first.height;
  const float radius = width / 2, softness = std::max(1.0f, radius / 8);
  const Vec2 start{from.x, static_cast<float>(rows) - from.y}, way{to.x - from.x, from.y - to.y};
  const float perLength = Vec2::Dot(way, way) > 0 ? 1 / Vec2::Dot(way, way) : 0;
  auto pixel = [](float at, int most) { return std::clamp(static_cast<int>(std::floor(at)), 0, most); };

  const int bottom = pixel(std::max(start.y, start.y + way.y) + radius + 1, rows);
  for (int y = pixel(std::min(start.y, start.y + way.y) - radius, rows); y < bottom; ++y) {
    // The part of the way that comes near this row tells how far it reaches there.
    const float up = static_cast<float>(y) + 0.5f - start.y;
    auto partOfWay = [&](float height) { return way.y != 0 ? Clamp01(height / way.y) : height < 0 ? 0.0f : 1.0f; };
    const float a = start.x + way.x * partOfWay(up - radius), b = start.x + way.x * partOfWay(up + radius);
    const int left = pixel(std::min(a, b) - radius, columns), right = pixel(std::max(a, b) + radius + 1, columns);
    if (left >= right) continue;
    std::uint32_t* row = &m_shown->Repaint({left, y, right, y + 1}).At(0, y);
    int* ink = &m_ink[PartAt(y, rows) * kAcross];
    for (int x = left; x < right;) {
      const int part = PartAt(x, columns), end = std::min(EdgeOf(part + 1, columns), right);
      int taken = 0;
      for (; x < end; ++x) {
        const float across = static_cast<float>(x) + 0.5f - start.x;
        const float along = Clamp01((across * way.x + up * way.y) * perLength);
        const float dx = across - way.x * along, dy = up - way.y * along;
        const float beside = Clamp01((std::sqrt(dx * dx + dy * dy) - radius + softness) / softness);
        const auto stays = static_cast<std::uint32_t>(256 * (1 - strength * (1 - beside)));
        const std::uint32_t p = row[x];
        row[x] = ((p & 0xff00ff) * stays >> 8 & 0xff00ff) | ((p >> 8 & 0xff00ff) * stays & 0xff00ff00);
        taken += static_cast<int>(p >> 24) - static_cast<int>(row[x] >> 24);
      }
      ink[part] -= taken;
    }
  }
}
