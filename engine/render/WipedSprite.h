#pragma once
#include <array>

#include "engine/core/Asset.h"
#include "engine/render/Pixels.h"
#include "engine/render/Sprite.h"

// A picture of which ink can be wiped away while it is seen: dirt on a window, a scribble on a page. It is kept in
// ordinary memory, so that it gets clean also where nothing is drawn.
class WipedSprite {
 public:
  explicit WipedSprite(const Sprite& original);
  Asset<Sprite> Shown() const { return m_shown; }  // for a SpriteRenderer or an Image, in the original's place

  // A stroke with round ends, in pixels of the picture from its lower left corner. Of what lies there it takes so much.
  void Wipe(Vec2 from, Vec2 to, float width, float strength = 1);
  void Restore();  // as at first
  void Clear();    // no ink is left

  static constexpr int kAcross = 64;  // parts in each direction, of which it is counted how many have ink
  int PartsWithInk() const;           // more than a trace of what they had

 private:
  void Show(const Pixels& all);

  const Pixels m_first;
  const std::shared_ptr<Sprite> m_shown;
  std::array<int, kAcross * kAcross> m_ink{}, m_firstInk{};  // of each part: the sum of its cover
};
