#pragma once
#include "engine/maths/Vector.h"
#include "engine/render/Texture.h"

// Takes what is drawn in place of the window.
class Film {
 public:
  explicit Film(Vec2 size);  // pixels
  ~Film();
  Film(const Film&) = delete;
  Film& operator=(const Film&) = delete;

  Vec2 Size() const { return {static_cast<float>(m_picture.Width()), static_cast<float>(m_picture.Height())}; }
  template <class Code> void Expose(Code draw) const {
    const GLuint before = Use(m_framebuffer);
    draw();
    Use(before);
  }
  void Project(Vec2 size) const;  // fills that much of the window with it

 private:
  static GLuint Use(GLuint framebuffer);  // which takes the place of the one that it returns

  Texture m_picture;
  GLuint m_framebuffer = 0;
};
