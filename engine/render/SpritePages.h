#pragma once
#include <memory>
#include <set>
#include <span>

#include "engine/render/PictureReader.h"
#include "engine/render/RowPacker.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"

// Where a sprite lies on the graphics card.
struct SpritePlace {
  Texture* texture;
  Vec2 corner;  // of the whole picture, lower left, in pixels of the texture
  Rect ink;     // the part that isn't empty, in pixels of the picture; only this part is on the texture
  std::vector<Vec2> outline;
  bool isOpaque;

  Vec2 OnTexture(Vec2 pixel) const {  // textures count rows from the top
    return {(corner.x + pixel.x) / static_cast<float>(texture->Width()),
            (corner.y - pixel.y) / static_cast<float>(texture->Height())};
  }
};

// The sprites' pixels on the graphics card, many to a texture. They are read on all cores when first needed, and go
// again with what needed them, or when nobody draws them and room is short.
class SpritePages {
 public:
  ~SpritePages();
  const SpritePlace* Find(const Sprite& sprite);  // null when it isn't there yet: LoadMissing brings it
  void Prepare(const Sprite& sprite);             // begins to read it
  static constexpr int kTile = 64;                // pixels: what has been repainted is brought in such squares
  static int TilesAcross(int pixels) { return (pixels + kTile - 1) / kTile; }
  bool LoadMissing(int frame);  // waits for what was not found; whether there was anything

  bool IsReading() const { return !m_awaited.empty(); }
  std::size_t Bytes() const;
  std::size_t mostBytes = 192 << 20;  // on the graphics card, as long as one frame's sprites need no more

 private:
  struct Page {
    std::unique_ptr<Texture> texture;
    RowPacker room;
    std::vector<std::weak_ptr<const Sprite>> sprites;
    std::ptrdiff_t gone = 0;  // of them
    int lostInFrame = -1000;  // the last one that has gone
  };
  static void Repaint(const Sprite& sprite);
  void Place(Picture& picture, std::span<const Picture> rest, int frame);
  Page& AddPage(std::span<const Picture> next);
  void MakeRoom(int frame);
  void DropLeftOver(int frame);
  static void Clear(Page& page);

  PictureReader m_reader;
  std::set<const Sprite*> m_awaited;  // from it
  std::set<const Sprite*> m_missing;  // of these, the ones that the frame asked for
  std::vector<Page> m_pages;
};
