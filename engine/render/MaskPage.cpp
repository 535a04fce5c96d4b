#include "engine/render/MaskPage.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Painter.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteShape.h"

static constexpr int kMostHeight = 4096;  // what no longer fits is not cut

MaskPage::~MaskPage() { glDeleteFramebuffers(1, &m_framebuffer); }

std::vector<std::vector<const DrawOrder::Mask*>> MaskPage::MasksOf(const DrawOrder& list, const DrawOrder::Item& item) {
  std::vector<std::vector<const DrawOrder::Mask*>> all;
  SortKey key = item.key;
  for (const DrawOrder::Group* group = &list.GroupOf(item); group; key = group->key, group = list.Parent(*group)) {
    std::vector<const DrawOrder::Mask*> masks;
    for (auto& mask : group->masks)
      if (mask.mask->sprite && mask.mask->Cuts(key)) masks.push_back(&mask);
    if (!masks.empty() && all.size() < kDepths) all.push_back(std::move(masks));
  }
  return all;
}

const MaskPage::Region* MaskPage::RegionOf(std::vector<std::vector<const DrawOrder::Mask*>> masks) {
  for (auto& known : m_regions)
    if (known->masks == masks) return known.get();
  const Shot& shot = Painter::Get().View();
  const int width = static_cast<int>(shot.pixels.x), height = static_cast<int>(shot.pixels.y);
  int left = width, bottom = height, right = 0, top = 0;
  for (auto& depth : masks)
    for (auto* mask : depth) {
      const Rect area = mask->place.BoundsOf(mask->mask->sprite->Bounds());
      const Vec2 from = shot.ToPixel(area.min), to = shot.ToPixel(area.max);
      left = std::min(left, static_cast<int>(std::floor(std::clamp(from.x, 0.0f, shot.pixels.x))));
      bottom = std::min(bottom, static_cast<int>(std::floor(std::clamp(from.y, 0.0f, shot.pixels.y))));
      right = std::max(right, static_cast<int>(std::ceil(std::clamp(to.x, 0.0f, shot.pixels.x))));
      top = std::max(top, static_cast<int>(std::ceil(std::clamp(to.y, 0.0f, shot.pixels.y))));
    }
  Region region{left - 1, bottom - 1, std::max(left, right) + 1, std::max(bottom, top) + 1, {}, std::move(masks)};
  const auto spot = m_room.Place(region.right - region.left, region.top - region.bottom);
  if (!spot) return nullptr;
  region.spot = *spot;
  return m_regions.emplace_back(std::make_unique<Region>(std::move(region))).get();
}

void MaskPage::Draw(const DrawOrder& list) {
  m_cuts.assign(list.Size(), {});
  m_regions.clear();
  m_room = RowPacker(static_cast<int>(Painter::Get().View().pixels.x) + 2, kMostHeight);
  for (std::size_t i = 0; i < list.Size(); ++i) {
    const auto interaction = list[i].drawable->maskInteraction;
    if (interaction != Drawable::MaskInteraction::None)
      m_cuts[i] = {RegionOf(MasksOf(list, list[i])), interaction == Drawable::MaskInteraction::VisibleInside};
  }
  if (m_regions.empty()) return;

  Painter& painter = Painter::Get();
  MakeTexture(m_room.Used());
  painter.BeginMasks(m_framebuffer);
  for (auto& region : m_regions)
    for (std::size_t depth = 0; depth < region->masks.size(); ++depth) {
      painter.UseChannel(*region, static_cast<int>(depth));
      for (auto* mask : region->masks[depth])
        PaintSprite(painter, mask->place, *mask->mask->sprite, {.area = mask->mask->sprite->Bounds()});
    }
  painter.EndMasks();
}

void MaskPage::MakeTexture(int height) {
  const int width = static_cast<int>(Painter::Get().View().pixels.x) + 2;
  if (m_texture && m_texture->Width() == width && m_texture->Height() >= height) return;
  m_texture = std::make_unique<Texture>(width, height);
  if (!m_framebuffer) glGenFramebuffers(1, &m_framebuffer);
  GLint screen = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &screen);
  glBindFramebuffer(GL_FRAMEBUFFER, m_framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_texture->Id(), 0);
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(screen));
}
