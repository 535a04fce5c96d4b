#pragma once
#include <GLES3/gl3.h>

#include <cstdint>

struct Pixels;

// Pixels on the graphics card. It lives no longer than the Screen.
class Texture {
 public:
  enum class Kind { Picture, Letters };  // letters have one byte of cover a pixel, which is read as white ink

  // A picture may have smaller copies for when it is drawn small, each half the one before.
  Texture(int width, int height, int copies = 1, Kind kind = Kind::Picture);
  ~Texture() { glDeleteTextures(1, &m_id); }
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  void Write(const Pixels& pixels, int x = 0, int y = 0, int copy = 0);
  void WriteCover(int x, int y, int width, int height, const std::uint8_t* cover);

  GLuint Id() const { return m_id; }
  int Width() const { return m_width; }
  int Height() const { return m_height; }
  std::size_t Bytes() const { return m_bytes; }

  mutable int lastUsed = 0;  // in which frame

 private:
  GLuint m_id = 0;
  int m_width, m_height;
  std::size_t m_bytes;
};
