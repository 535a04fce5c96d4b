#include "engine/render/Photograph.h"

#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Painter.h"
#include "engine/render/Sprite.h"

static Pixels Draw(const SceneObject& tree, const Shot& shot, Color background) {
  GLint screen = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &screen);
  const Texture film(static_cast<int>(shot.pixels.x), static_cast<int>(shot.pixels.y));
  GLuint framebuffer = 0;
  glGenFramebuffers(1, &framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, film.Id(), 0);
  DrawOrder order(tree);
  order.Rebuild(shot.View());
  order.Draw(shot, background);
  Pixels taken = Painter::Read(shot.pixels);
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(screen));
  glDeleteFramebuffers(1, &framebuffer);
  return taken;
}

Asset<Sprite> Photograph(const SceneObject& tree, const Rect& area, float pixelsPerUnit, Color background) {
  const Vec2 size = area.Size() * pixelsPerUnit;
  const Shot shot{
      area.Centre(), pixelsPerUnit, {std::max(std::round(size.x), 1.0f), std::max(std::round(size.y), 1.0f)}};
  auto picture = std::make_shared<Sprite>(
      "photograph of " + tree.name, Painter::Exists()
                                        ? Draw(tree, shot, background)
                                        : Pixels(static_cast<int>(shot.pixels.x), static_cast<int>(shot.pixels.y)));
  picture->pixelsPerUnit = pixelsPerUnit;
  return picture;
}
