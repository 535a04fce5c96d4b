#pragma once
#include <map>
#include <set>
#include <span>

#include "engine/core/Single.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawPart.h"
#include "engine/render/MaskPage.h"
#include "engine/render/Material.h"
#include "engine/render/SpritePages.h"
#include "engine/render/Texture.h"
#include "engine/text/LetterPages.h"

// Puts shapes on the screen, as many at a time as share texture, material, mask and clip. What lives on the graphics
// card belongs to it; the Screen makes it.
class Painter : public Single<Painter> {
 public:
  struct Corner {
    Vec2 place;
    PictureSpot spot;
  };
  // What a shape allows to leave out, where every shape that is drawn along with it does so, too.
  struct Savings {
    bool isOpaque;    // nothing shines through
    bool isFullSize;  // no smaller copy of its texture is needed
  };

  SpritePages sprites;
  LetterPages letters;
  MaskPage masks;

  Painter();
  ~Painter();
  void Begin(const Shot& shot);  // the masks of a frame come first, then
  void Clear(Color background);
  bool End();  // true when pictures have been missing, which are here now: draw it all again

  void Use(const Material* material) { Change(m_next.material, material ? material : &m_plain); }
  void Clip(const Rect& world);
  void Use(const MaskPage::Cut& cut) { Change(m_next.cut, cut); }
  // A shape without dents.
  void Fan(const Texture& texture, std::span<const Corner> corners, Color color, Savings savings = {});
  void Fan(std::span<const Corner> corners, Color color) { Fan(m_blank, corners, color); }  // plain colour

  // ---- For the masks: between these two, shapes go into one channel of their region there.
  void BeginMasks(GLuint framebuffer);
  void UseChannel(const MaskPage::Region& region, int channel);
  void EndMasks();

  const Shot& View() const { return m_shot; }
  static Pixels Read(Vec2 size);  // what has been drawn, from the lower left corner

 private:
  struct Vertex {
    Corner corner;
    std::uint32_t color;
  };
  struct State {
    const Texture* texture = nullptr;
    const Material* material = nullptr;
    Rect clip = Surroundings::kEverywhere;
    MaskPage::Cut cut = {};
  };
  struct Program {
    GLuint id = 0;
    GLint view = 0, maskArea = 0, maskShift = 0, maskBase = 0, maskScale = 0;
  };
  template <class T> void Change(T& now, const T& wanted) {
    if (now == wanted) return;
    Flush();
    now = wanted;
  }
  void Flush();
  void SetCut(const Program& program);
  void SetSavings();
  void SetClip();
  const Program& SetMaterial(const Material& material);
  void SetPicture(GLint place, int number, const Sprite& picture);
  const Program& ProgramOf(const Shader& shader, bool isCut);

  Shot m_shot;
  State m_next;
  Texture m_blank;
  Material m_plain, m_untinted, m_mask;
  std::map<std::pair<const Shader*, bool>, Program> m_programs;  // the second of each is for what masks cut
  std::set<const Shader*> m_broken;                              // reported, and replaced by Shader::Missing
  GLuint m_layout = 0, m_buffers[2] = {};
  GLuint m_samplers[2] = {};  // without and with smaller copies
  std::vector<Vertex> m_vertices;
  std::vector<std::uint16_t> m_corners;
  bool m_isOpaque = true, m_isFullSize = true, m_isUntinted = true;  // all that waits to be drawn
  int m_frame = 0;
  bool m_drawsMasks = false;
  GLint m_screen = 0;  // its framebuffer
};
