#include "engine/render/Texture.h"

#include "engine/render/Pixels.h"

Texture::Texture(int width, int height, int copies, Kind kind) : m_width(width), m_height(height) {
  const bool isPicture = kind == Kind::Picture;
  glGenTextures(1, &m_id);
  glBindTexture(GL_TEXTURE_2D, m_id);
  glTexStorage2D(GL_TEXTURE_2D, copies, isPicture ? GL_RGBA8 : GL_R8, width, height);
  if (!isPicture)
    for (GLenum channel : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
      glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
  const std::size_t pixels = static_cast<std::size_t>(width) * height;
  m_bytes = isPicture ? pixels * 4 * (copies > 1 ? 4 : 3) / 3 : pixels;
}

void Texture::Write(const Pixels& pixels, int x, int y, int copy) {
  glBindTexture(GL_TEXTURE_2D, m_id);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
  glTexSubImage2D(GL_TEXTURE_2D, copy, x, y, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE,
                  pixels.data.data());
}

void Texture::WriteCover(int x, int y, int width, int height, const std::uint8_t* cover) {
  glBindTexture(GL_TEXTURE_2D, m_id);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RED, GL_UNSIGNED_BYTE, cover);
}
