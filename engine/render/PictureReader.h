#pragma once
#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/Asset.h"
#include "engine/maths/Geometry.h"
#include "engine/render/Pixels.h"

class Sprite;

// A sprite's pixels, made ready for a texture.
struct Picture {
  static constexpr int kSmallest = 3;  // halved as often, for sprites that are drawn small
  static constexpr int kAlign = 1 << kSmallest;
  static constexpr int kEdge = kAlign / 2;  // keeps neighbours on a page apart, down to the smallest copy

  Asset<Sprite> sprite;
  std::vector<Pixels> copies;  // what has ink, with its edge repeated outwards; then ever smaller ones
  Vec2 corner;                 // of the whole picture, lower left, from the copy's upper left corner
  Rect ink;                    // the part of the picture that isn't empty
  std::vector<Vec2> outline;   // around the ink, at most 8 corners: empty ones cost drawing time
  bool isOpaque = false;       // all of it

  explicit Picture(Asset<Sprite> sprite);
  bool IsSmall() const;                         // enough to share a texture
  static PixelBox CopyOf(const PixelBox& ink);  // with its edges: what is copied when it is small enough

 private:
  struct Row {
    int first, last;
  };
  void FindOutline(const std::vector<Row>& rows, int left, int top, int right, int bottom, int height);
};

// Reads pictures on all cores, while the game goes on.
class PictureReader {
 public:
  ~PictureReader();
  void Ask(Asset<Sprite> sprite);
  bool IsDone();                            // with all that was asked for
  std::vector<Picture> Take(bool mayWait);  // what has been read; if it may wait, at least one

 private:
  void Work();

  std::mutex m_mutex;
  std::condition_variable m_oneIsRead;
  std::vector<Asset<Sprite>> m_waiting;
  std::vector<Picture> m_read;
  std::size_t m_asked = 0, m_working = 0;  // not yet taken; threads that read
  std::vector<std::jthread> m_helpers;     // each ends when nothing waits
};
