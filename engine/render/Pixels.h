#pragma once
#include <cstdint>
#include <string>
#include <vector>

struct PixelBox {  // rows count from the top; right and bottom lie just outside
  int left, top, right, bottom;
};

// A picture in memory: 4 bytes a pixel, red first, top row first, colours multiplied by alpha.
struct Pixels {
  int width = 0, height = 0;
  std::vector<std::uint32_t> data;

  Pixels() = default;
  Pixels(int width, int height, std::uint32_t all = 0)
      : width(width), height(height), data(static_cast<std::size_t>(width) * height, all) {}
  std::uint32_t& At(int x, int y) { return data[static_cast<std::size_t>(y) * width + x]; }
  const std::uint32_t& At(int x, int y) const { return data[static_cast<std::size_t>(y) * width + x]; }

  static Pixels Load(const std::string& file);                    // throws with the file's name
  Pixels Flipped() const;                                         // upside down
  Pixels Halved() const;                                          // each pixel the mean of four
  Pixels Part(const PixelBox& box, const PixelBox& known) const;  // beyond what is known, its edge is repeated
  void SavePng(const std::string& file) const;
};
