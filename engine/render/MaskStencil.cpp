#include "engine/render/MaskStencil.h"

#include <algorithm>

#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteShape.h"

Painter::Stencil MaskStencil::For(const DrawOrder::Item& item) {
  using Interaction = Drawable::MaskInteraction;
  const Interaction wanted = item.drawable->maskInteraction;
  if (wanted == Interaction::None) return {};
  std::uint8_t bits = 0;
  SortKey key = item.key;
  for (const DrawOrder::Group* group = &m_list.GroupOf(item); group; key = group->key, group = m_list.Parent(*group)) {
    Masks masks;
    for (auto& m : group->masks)
      if (m.mask->sprite && m.mask->Cuts(key)) masks.push_back(m.mask);
    if (masks.empty() || group->depth >= kDepths) continue;
    bits |= static_cast<std::uint8_t>(1 << group->depth);
    if (m_drawn[group->depth] != masks) Draw(*group, masks);
  }
  if (!bits) return {wanted == Interaction::VisibleInside ? Painter::Stencil::Nowhere : Painter::Stencil::Ignore};
  return {Painter::Stencil::Test, bits, wanted == Interaction::VisibleInside ? bits : std::uint8_t{0}};
}

void MaskStencil::Draw(const DrawOrder::Group& group, const Masks& masks) {
  auto bit = static_cast<std::uint8_t>(1 << group.depth);
  m_painter.ClearStencil(bit);
  m_painter.Clip(Surroundings::kEverywhere);
  m_painter.Use(Painter::Stencil{Painter::Stencil::Write, bit});
  for (auto& m : group.masks)
    if (std::find(masks.begin(), masks.end(), m.mask) != masks.end())
      PaintSprite(m_painter, m.place, *m.mask->sprite, {.area = m.mask->sprite->Bounds()});
  m_drawn[group.depth] = masks;
}
