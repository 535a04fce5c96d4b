#pragma once
#include <map>
#include <memory>
#include <set>
#include <span>

#include "engine/render/PictureReader.h"
#include "engine/render/RowPacker.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"

// A spot of a picture, as shaders read it.
struct PictureSpot {
  Vec2 onTexture;  // as fractions of it; a page holds many pictures
  Vec2 inPicture;  // as fractions of the whole picture, from its lower left corner
};

// Where a sprite lies on the graphics card.
struct SpritePlace {
  Texture* texture;
  Vec2 size;    // of the whole picture, in pixels
  Vec2 corner;  // of the whole picture, lower left, in pixels of the texture
  Rect ink;     // the part that isn't empty, in pixels of the picture; only this part is on the texture
  std::vector<Vec2> outline;
  bool isOpaque;

  PictureSpot OnTexture(Vec2 pixel) const {  // textures count rows from the top
    return {{(corner.x + pixel.x) / static_cast<float>(texture->Width()),
             (corner.y - pixel.y) / static_cast<float>(texture->Height())},
            pixel / size};
  }
};

// The sprites' pixels on the graphics card, many to a texture. They are read on all cores when first needed, and go
// again with what needed them, or when nobody draws them and room is short.
class SpritePages {
 public:
  ~SpritePages();
  const SpritePlace* Find(const Sprite& sprite);  // null when it isn't there yet: LoadMissing brings it
  void Prepare(const Sprite& sprite);             // begins to read it
  // One that a material's shader reads beside what is drawn: alone on its texture, its lower left corner at (0, 0), and
  // as it is when it is first asked for.
  const Texture& Alone(const Sprite& sprite);

  static constexpr int kTile = 64;  // pixels: what has been repainted is brought in such squares
  static int TilesAcross(int pixels) { return (pixels + kTile - 1) / kTile; }
  bool LoadMissing(int frame);  // waits for what was not found; whether there was anything

  bool IsReading() const { return !m_awaited.empty(); }
  std::size_t Bytes() const;
  std::size_t mostBytes = 236 << 20;  // on the graphics card: two levels and the menu; more only if one frame needs it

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
  std::map<std::weak_ptr<const Sprite>, std::unique_ptr<Texture>, std::owner_less<>> m_alone;
};
