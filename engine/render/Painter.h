#pragma once
#include <map>
#include <span>

#include "engine/core/Single.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawPart.h"
#include "engine/render/Material.h"
#include "engine/render/SpritePages.h"
#include "engine/render/Texture.h"
#include "engine/text/LetterPages.h"

// Puts shapes on the screen, as many at a time as share texture, material, mask and clip. What lives on the graphics
// card belongs to it; the Screen makes it.
class Painter : public Single<Painter> {
 public:
  struct Corner {
    Vec2 place, onTexture;
  };
  struct Stencil {
    // Test: draw where these bits are as wanted. Write: set them where the shape has ink. Nowhere: draw nothing.
    enum Mode : std::uint8_t { Ignore, Test, Write, Nowhere } mode = Ignore;
    std::uint8_t bits = 0, wanted = 0;
    bool operator==(const Stencil&) const = default;
  };

  // What a shape allows to leave out, where every shape that is drawn along with it does so, too.
  struct Savings {
    bool isOpaque;    // nothing shines through
    bool isFullSize;  // no smaller copy of its texture is needed
  };

  SpritePages sprites;
  LetterPages letters;

  Painter();
  ~Painter();
  void Begin(const Camera& camera);
  bool End();  // true when pictures have been missing, which are here now: draw it all again

  void Use(const Material* material) { Change(m_next.material, material ? material : &m_plain); }
  void Clip(const Rect& world);
  void Use(Stencil stencil) { Change(m_next.stencil, stencil); }
  void ClearStencil(std::uint8_t bits);
  // A shape without dents.
  void Fan(const Texture& texture, std::span<const Corner> corners, Color color, Savings savings = {});

  const Camera& View() const { return *m_camera; }
  int Batches() const { return m_batches; }  // since Begin

 private:
  struct Vertex {
    Vec2 place, onTexture;
    std::uint32_t color;
  };
  struct State {
    const Texture* texture = nullptr;
    const Material* material = nullptr;
    Rect clip = Surroundings::kEverywhere;
    Stencil stencil = {};
  };
  struct Program {
    GLuint id = 0;
    GLint view = 0;
    std::map<std::string, GLint> properties;
  };
  template <class T> void Change(T& now, const T& wanted) {
    if (now == wanted) return;
    Flush();
    now = wanted;
  }
  void Flush();
  void SetStencil();
  void SetSavings();
  void SetClip();
  void SetMaterial(const Material& material);
  const Program& ProgramOf(const Shader& shader);

  const Camera* m_camera = nullptr;
  State m_next;
  Material m_plain, m_untinted, m_cutOut;
  std::map<const Shader*, Program> m_programs;
  GLuint m_layout = 0, m_buffers[2] = {};
  GLuint m_samplers[2] = {};  // without and with smaller copies
  std::vector<Vertex> m_vertices;
  std::vector<std::uint16_t> m_corners;
  bool m_isOpaque = true, m_isFullSize = true, m_isUntinted = true;  // all that waits to be drawn
  int m_batches = 0, m_frame = 0;
};
