#include "engine/render/Pixels.h"

#include <SDL2/SDL_image.h>

#include <algorithm>
#include <fstream>
#include <memory>
#include <stdexcept>

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

static std::uint32_t MultipliedByAlpha(std::uint32_t p) {
  const std::uint32_t a = p >> 24;
  if (a == 255) return p;
  // Two channels at a time; adding 128 and the high byte divides by 255 exactly.
  std::uint32_t rb = (p & 0xff00ff) * a + 0x800080, g = (p >> 8 & 0xff) * a + 0x80;
  rb = (rb + (rb >> 8 & 0xff00ff)) >> 8 & 0xff00ff;
  g = (g + (g >> 8)) & 0xff00;
  return a << 24 | rb | g;
}

// A part that claims to be longer than its file would be read for minutes.
static bool IsWholePng(const std::string& file) {
  std::ifstream in(file, std::ios::binary | std::ios::ate);
  const std::streamoff size = in.tellg();
  unsigned char head[8];  // of each part: its length and its kind
  constexpr int kSignature = 8, kHeadAndSum = 12;
  for (std::streamoff at = kSignature; at < size;) {
    if (!in.seekg(at).read(reinterpret_cast<char*>(head), sizeof head)) return false;
    at += kHeadAndSum + (std::streamoff(head[0]) << 24 | head[1] << 16 | head[2] << 8 | head[3]);
    if (at > size) return false;
  }
  return true;
}

Pixels Pixels::Load(const std::string& file) {
  if (file.ends_with(".png") && !IsWholePng(file)) throw std::runtime_error(file + ": it is damaged");
  Surface read(IMG_Load(file.c_str()), SDL_FreeSurface);
  if (!read) throw std::runtime_error(file + ": " + IMG_GetError());
  if (read->format->format != SDL_PIXELFORMAT_RGBA32)
    read.reset(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0));
  Pixels image;
  image.width = read->w, image.height = read->h;
  image.data.reserve(static_cast<std::size_t>(read->w) * read->h);  // not filled first: backgrounds are 26 MB
  for (int y = 0; y < image.height; ++y) {
    auto* bytes = static_cast<const char*>(read->pixels) + static_cast<std::ptrdiff_t>(y) * read->pitch;
    auto* row = reinterpret_cast<const std::uint32_t*>(bytes);
    std::transform(row, row + image.width, std::back_inserter(image.data), MultipliedByAlpha);
  }
  return image;
}

Pixels Pixels::Flipped() const {
  Pixels flipped(width, height);
  for (int y = 0; y < height; ++y) std::copy_n(&At(0, height - 1 - y), width, &flipped.At(0, y));
  return flipped;
}

Pixels Pixels::Halved() const {
  Pixels half(std::max(1, width / 2), std::max(1, height / 2));
  for (int y = 0; y < half.height; ++y) {
    const std::uint32_t *a = &At(0, std::min(2 * y, height - 1)), *b = &At(0, std::min(2 * y + 1, height - 1));
    std::uint32_t* to = &half.At(0, y);
    for (int x = 0, right = width > 1; x < half.width; ++x) {
      const std::uint32_t p = a[2 * x], q = a[2 * x + right], r = b[2 * x], s = b[2 * x + right];
      std::uint32_t even = (p & 0xff00ff) + (q & 0xff00ff) + (r & 0xff00ff) + (s & 0xff00ff) + 0x20002;
      std::uint32_t odd =
          (p >> 8 & 0xff00ff) + (q >> 8 & 0xff00ff) + (r >> 8 & 0xff00ff) + (s >> 8 & 0xff00ff) + 0x20002;
      to[x] = (even >> 2 & 0xff00ff) | (odd >> 2 & 0xff00ff) << 8;
    }
  }
  return half;
}

Pixels Pixels::Part(const PixelBox& box, const PixelBox& known) const {
  Pixels part(box.right - box.left, box.bottom - box.top);
  const int first = std::clamp(known.left, box.left, box.right), last = std::clamp(known.right, box.left, box.right);
  for (int y = 0; y < part.height; ++y) {
    const std::uint32_t* from = &At(0, std::clamp(box.top + y, known.top, known.bottom - 1));
    std::uint32_t* to = &part.At(0, y);
    std::fill(to, to + first - box.left, from[known.left]);
    std::copy(from + first, from + last, to + first - box.left);
    std::fill(to + last - box.left, to + part.width, from[known.right - 1]);
  }
  return part;
}

void Pixels::SavePng(const std::string& file) const {
  Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(data.data()), width, height, 32,
                                                     width * 4, SDL_PIXELFORMAT_RGBA32),
                  SDL_FreeSurface);
  if (IMG_SavePNG(surface.get(), file.c_str())) throw std::runtime_error(file + ": " + IMG_GetError());
}
