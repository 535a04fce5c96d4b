#include "engine/render/Film.h"

Film::Film(Vec2 size) : m_picture(static_cast<int>(size.x), static_cast<int>(size.y)) {
  glGenFramebuffers(1, &m_framebuffer);
  Expose([this] { glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_picture.Id(), 0); });
}

Film::~Film() { glDeleteFramebuffers(1, &m_framebuffer); }

GLuint Film::Use(GLuint framebuffer) {
  GLint before = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  return static_cast<GLuint>(before);
}

void Film::Project(Vec2 size) const {
  GLint before = 0;
  glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &before);
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, m_framebuffer);
  glBlitFramebuffer(0, 0, m_picture.Width(), m_picture.Height(), 0, 0, static_cast<int>(size.x),
                    static_cast<int>(size.y), GL_COLOR_BUFFER_BIT, GL_LINEAR);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, static_cast<GLuint>(before));
}
