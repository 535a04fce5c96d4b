#include "engine/render/PictureReader.h"

#include <algorithm>
#include <utility>

#include "engine/render/Sprite.h"

static constexpr int kAlone = 1024;  // a longer picture gets a texture of its own

Picture::Picture(Asset<Sprite> of) : sprite(std::move(of)) {
  Pixels image = sprite->Read();
  std::vector<Row> rows(image.height);
  int left = image.width, top = image.height, right = 0, bottom = 0;
  for (int y = 0; y < image.height; ++y) {
    const std::uint32_t* row = &image.At(0, y);
    auto& [first, last] = rows[y] = {0, image.width};
    while (first < last && !(row[first] >> 24)) ++first;
    while (last > first && !(row[last - 1] >> 24)) --last;
    if (first < last)
      left = std::min(left, first), right = std::max(right, last), top = std::min(top, y), bottom = y + 1;
  }
  if (right == 0) left = top = 0, right = bottom = 1;
  constexpr int rim = 2;  // room for a shader that shifts the picture a little
  left = std::max(left - rim, 0), top = std::max(top - rim, 0);
  right = std::min(right + rim, image.width), bottom = std::min(bottom + rim, image.height);
  FindOutline(rows, left, top, right, bottom, image.height);
  isOpaque = std::all_of(image.data.begin(), image.data.end(), [](std::uint32_t p) { return p >> 24 == 255; });

  if (std::max(right - left, bottom - top) > kAlone) {
    corner = {0, static_cast<float>(image.height)};
    copies.push_back(std::move(image));
  } else {
    corner = {static_cast<float>(kEdge - left), static_cast<float>(kEdge - top + image.height)};
    const PixelBox inked{left, top, right, bottom};
    copies.push_back(image.Part(CopyOf(inked), inked));
  }
  for (int i = 0; i < kSmallest; ++i) copies.push_back(copies.back().Halved());
}

bool Picture::IsSmall() const { return std::max(copies[0].width, copies[0].height) <= kAlone + 3 * kEdge; }

// How far each corner of the ink's rectangle can be cut off without touching ink.
void Picture::FindOutline(const std::vector<Row>& rows, int left, int top, int right, int bottom, int height) {
  const int w = right - left, h = bottom - top;
  int lowerLeft = w + h, lowerRight = w + h, upperLeft = w + h, upperRight = w + h;
  for (int y = top; y < bottom; ++y) {
    auto [first, last] = rows[y];
    if (first == last) continue;
    const int fromLeft = first - left, fromRight = right - last, up = y - top, down = bottom - y - 1;
    lowerLeft = std::min(lowerLeft, fromLeft + down), lowerRight = std::min(lowerRight, fromRight + down);
    upperLeft = std::min(upperLeft, fromLeft + up), upperRight = std::min(upperRight, fromRight + up);
  }
  // Cuts that cross each other would draw some pixels twice, which shows in what is half clear, such as a shadow.
  lowerLeft = std::min({lowerLeft, w, h});
  lowerRight = std::min({lowerRight, w - lowerLeft, h});
  upperLeft = std::min({upperLeft, w, h - lowerLeft});
  upperRight = std::min({upperRight, w - upperLeft, h - lowerRight});
  const Vec2 a{static_cast<float>(left), static_cast<float>(height - bottom)};
  const Vec2 b{static_cast<float>(right), static_cast<float>(height - top)};
  ink = {a, b};
  const float area = static_cast<float>(w) * static_cast<float>(h);
  auto square = [](int side) { return static_cast<float>(side) * static_cast<float>(side); };
  const float saved = (square(lowerLeft) + square(lowerRight) + square(upperLeft) + square(upperRight)) / 2;
  if (saved < 0.05f * area || saved > area) {
    outline = {a, {b.x, a.y}, b, {a.x, b.y}};
    return;
  }
  const float ll = lowerLeft, lr = lowerRight, ul = upperLeft, ur = upperRight;
  outline = {{a.x + ll, a.y}, {b.x - lr, a.y}, {b.x, a.y + lr}, {b.x, b.y - ur},
             {b.x - ur, b.y}, {a.x + ul, b.y}, {a.x, b.y - ul}, {a.x, a.y + ll}};
}

// Edge pixels are repeated outwards, so that tiles join without a seam.
PixelBox Picture::CopyOf(const PixelBox& ink) {
  auto aligned = [](int length) { return (length + 2 * kEdge + kAlign - 1) / kAlign * kAlign; };
  const int left = ink.left - kEdge, top = ink.top - kEdge;
  return {left, top, left + aligned(ink.right - ink.left), top + aligned(ink.bottom - ink.top)};
}

// ---- On all cores

PictureReader::~PictureReader() {
  std::lock_guard lock(m_mutex);
  m_waiting.clear();
}

void PictureReader::Ask(Asset<Sprite> sprite) {
  std::vector<Picture> ready;  // what can be repainted meanwhile is read at once
  if (sprite->IsMadeOfPixels()) ready.emplace_back(sprite);
  std::lock_guard lock(m_mutex);
  if (!ready.empty()) {
    m_read.push_back(std::move(ready[0]));
    ++m_asked;
    return m_oneIsRead.notify_all();
  }
  m_waiting.push_back(std::move(sprite));
  ++m_asked;
  if (m_working >= std::max(2u, std::thread::hardware_concurrency())) return;
  ++m_working;
  m_helpers.emplace_back([this] { Work(); });
}

void PictureReader::Work() {
  std::unique_lock lock(m_mutex);
  while (!m_waiting.empty()) {
    Asset<Sprite> sprite = std::move(m_waiting.back());
    m_waiting.pop_back();
    lock.unlock();
    Picture picture(std::move(sprite));
    lock.lock();
    m_read.push_back(std::move(picture));
    m_oneIsRead.notify_all();
  }
  --m_working;  // under the lock under which nothing waits: what is asked for next gets another helper
}

bool PictureReader::IsDone() {
  std::lock_guard lock(m_mutex);
  return m_read.size() == m_asked;
}

std::vector<Picture> PictureReader::Take(bool mayWait) {
  std::vector<std::jthread> finished;  // joined after the lock is gone
  std::unique_lock lock(m_mutex);
  if (mayWait) m_oneIsRead.wait(lock, [this] { return !m_read.empty() || m_asked == 0; });
  m_asked -= m_read.size();
  if (m_asked == 0) finished = std::exchange(m_helpers, {});
  std::vector<Picture> pictures = std::exchange(m_read, {});
  lock.unlock();
  return pictures;
}
