#pragma once
#include <array>

#include "engine/render/DrawOrder.h"
#include "engine/render/Painter.h"

// Keeps the stencil as the next item needs it. Each depth of groups has its own bit there, so a match in a box in a
// drawer is cut by the box and by the drawer.
class MaskStencil {
 public:
  MaskStencil(Painter& painter, const DrawOrder& list) : m_painter(painter), m_list(list) {}
  Painter::Stencil For(const DrawOrder::Item& item);

 private:
  static constexpr int kDepths = 8;
  using Masks = std::vector<const SpriteMask*>;
  void Draw(const DrawOrder::Group& group, const Masks& masks);

  Painter& m_painter;
  const DrawOrder& m_list;
  std::array<Masks, kDepths> m_drawn;
};
