#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/core/Single.h"
#include "engine/maths/Vector.h"

struct _TTF_Font;

// The game's letters: how wide they are, and their shapes. It needs no window.
class Fonts : public Single<Fonts> {
 public:
  struct File {
    std::string path;
    float scale = 1;            // evens out how big letters look beside the first font's
    float thicken = 0;          // by which part of the size, for a file that has no bold of its own
    std::string language = {};  // it comes before the others where that is read, such as "zh"
  };
  struct Shape {
    Vec2 min;  // pixels: the ink's lower left corner from the pen, which stands on the line
    int width = 0, height = 0;
    std::vector<std::uint8_t> cover;  // of each pixel, top row first
  };
  // Fractions of the text size that make capitals sit in the middle of a line.
  static constexpr float kAscent = 0.94f, kDescent = 0.24f, kLineHeight = 1.24f;

  Fonts();  // Dosis, then Korean, Chinese and Japanese
  // For each letter the first file that has it is taken.
  Fonts(std::vector<File> text, std::vector<File> bold);
  ~Fonts();

  void Read(const std::string& language);  // such as "zh-CN"
  const std::string& Language() const { return m_language; }

  // Languages share many signs, and a text is to be of one font: the first file that has all its signs, for these and
  // for the digits among them. None: it has no signs, or no file has them all.
  static constexpr int kNone = -1;
  int FileForSigns(const std::u32string& text);

  float Advance(char32_t letter, bool bold, int signs = kNone);                // for text of size 1
  float Kerning(char32_t left, char32_t right, bool bold, int signs = kNone);  // what to add between the two
  Shape Draw(char32_t letter, bool bold, int pixels, int signs = kNone);

 private:
  struct Face {
    File file;
    _TTF_Font* font = nullptr;  // opened when a letter first needs it
    bool isMissing = false;
    int size = 0;
    std::map<char32_t, float> advances;
    std::map<std::pair<char32_t, char32_t>, float> kernings;
  };
  _TTF_Font* Open(Face& face, int size);  // null when the file is missing
  bool Has(Face& face, char32_t letter);
  template <class Fits> int FirstFile(bool bold, Fits fits);
  Face* FaceFor(char32_t letter, bool bold, int signs);

  std::vector<Face> m_faces[2];
  std::map<char32_t, Face*> m_faceOf[2];
  std::string m_language;
};
