#pragma once
#include <map>
#include <memory>
#include <string>
#include <tuple>
#include <vector>

#include "engine/maths/Vector.h"
#include "engine/render/RowPacker.h"
#include "engine/render/Texture.h"

// The letters' shapes on the graphics card. Each is drawn at the very size it has on screen, so text is always sharp.
class LetterPages {
 public:
  struct Letter {
    const Texture* texture = nullptr;  // none: nothing to see, like a space
    Vec2 min, size;                    // pixels: ink from the pen, which stands on the line
    Vec2 onTexture;                    // pixels, upper left corner
  };
  const Letter& Find(char32_t letter, bool bold, int pixels, int signs);  // the last as Fonts has it
  void EndFrame();  // throws them all away when there are too many, or of another language; those in use come back

 private:
  std::map<std::tuple<char32_t, bool, int, int>, Letter> m_letters;
  std::vector<std::unique_ptr<Texture>> m_pages;
  RowPacker m_room{0, 0};
  std::string m_language;
};
