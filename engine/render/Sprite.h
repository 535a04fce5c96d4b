#pragma once
#include <atomic>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/AssetFiles.h"
#include "engine/content/Folders.h"
#include "engine/maths/Geometry.h"

struct PixelBox;
struct Pixels;
struct SpritePlace;

// A picture with a size in the world. That is known at once; its pixels are read when something first draws it, or asks
// for its outlines. The drawing itself says what else there is to know, such as its pivot.
class Sprite : public std::enable_shared_from_this<Sprite> {
 public:
  struct Border {
    float left = 0, bottom = 0, right = 0, top = 0;
  };

  std::string name;
  Vec2 size;                  // pixels
  Vec2 pivot = {0.5f, 0.5f};  // what stands on the object's position, as a fraction of the size from the lower left
  float pixelsPerUnit = 144;
  Border border;  // pixels that keep their shape when the sprite is sliced or tiled

  Asset<Sprite> clearer;               // the same in inks that are easier to tell apart; most have none
  static inline bool isClear = false;  // all that have one are seen like that
  const Sprite& Seen() const { return isClear && clearer ? *clearer : *this; }

  Vec2 Units() const { return size * (1 / pixelsPerUnit); }
  Rect Bounds() const { return Rect::Pinned(pivot, Units()); }

  // What surrounds the ink, for physics: in units about the pivot, with few corners, and closed. Outer ones run against
  // the clock, holes with it.
  const std::vector<std::vector<Vec2>>& Outlines() const;

  // Sprites come from GetAsset. This makes one of pixels.
  Sprite(std::string name, Pixels pixels);
  ~Sprite();
  Pixels Read() const;  // may be called by any thread; a damaged file gives chequers

  // One made of pixels can change while it is seen: what is then written in that box will show.
  bool IsMadeOfPixels() const { return m_pixels != nullptr; }
  Pixels& Repaint(const PixelBox& box);

 private:
  friend struct AssetLibrary<Sprite>;
  friend class SpritePages;
  explicit Sprite(std::string name);

  std::string m_file;                     // empty for one made of pixels
  std::unique_ptr<Pixels> m_pixels;       // of one without a file
  mutable std::vector<bool> m_repainted;  // its tiles, row by row, that the graphics card has to learn; empty for none
  mutable std::atomic_flag m_isReported;  // as damaged
  mutable std::unique_ptr<const std::vector<std::vector<Vec2>>> m_outlines;
  mutable std::unique_ptr<SpritePlace> m_place;  // while it is on the graphics card
};

template <> struct AssetLibrary<Sprite> : AssetFiles<Sprite> {
  static constexpr const char *kKind = "picture", *kIn = "", *kEnding = ".png";
  static inline std::string folder = PICTURES;
  static inline std::string inks = "clear/";  // where in it the clearer ones are
  static std::string Folder() { return folder; }
  static Asset<Sprite> Read(const std::string& name);
  static Asset<Sprite> StandIn(const std::string& name);
};
