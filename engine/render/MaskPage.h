#pragma once
#include <memory>

#include "engine/render/DrawOrder.h"
#include "engine/render/RowPacker.h"
#include "engine/render/Texture.h"

// The shapes of a frame's masks, drawn side by side before the frame itself; what they cut is then multiplied by them,
// so that its edges are smooth. Each depth of groups has a colour channel of its own, so a match in a box in a drawer
// is cut by the box and by the drawer.
class MaskPage {
 public:
  static constexpr int kDepths = 4;
  struct Region {  // of the screen, in pixels, with an empty rim
    int left, bottom, right, top;
    RowPacker::Spot spot;                                    // where it lies on the page
    std::vector<std::vector<const DrawOrder::Mask*>> masks;  // by depth, the nearest group first
  };
  struct Cut {  // how one thing is cut
    const Region* region = nullptr;
    bool isInside = false;  // shown there, else everywhere but there
    bool operator==(const Cut&) const = default;
  };

  ~MaskPage();
  void Draw(const DrawOrder& list);  // all that cut something
  const Cut& Of(std::size_t i) const { return m_cuts[i]; }
  const Texture& Picture() const { return *m_texture; }

 private:
  static std::vector<std::vector<const DrawOrder::Mask*>> MasksOf(const DrawOrder& list, const DrawOrder::Item& item);
  const Region* RegionOf(std::vector<std::vector<const DrawOrder::Mask*>> masks);
  void MakeTexture(int height);

  std::vector<Cut> m_cuts;  // of each thing in the list
  std::vector<std::unique_ptr<Region>> m_regions;
  RowPacker m_room{0, 0};
  std::unique_ptr<Texture> m_texture;
  GLuint m_framebuffer = 0;
};
