#include "engine/text/Fonts.h"

#include <SDL2/SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/core/Log.h"

static constexpr int kMeasuringSize = 200;  // so big that whole pixels don't matter: lines are the same on every screen

static std::vector<Fonts::File> FilesWith(const std::string& latin, bool bold) {
  const std::string folder = "/usr/share/fonts/";
  const float thicken = bold ? 0.035f : 0;
  return {{folder + "opentype/dosis/" + latin},
          {folder + "truetype/nanum/NanumSquareRoundB.ttf", 0.92f, thicken / 2, "ko"},
          {folder + "truetype/droid/DroidSansFallbackFull.ttf", 0.92f, thicken, "zh"},
          {folder + "truetype/motoya-l-maruberi/MTLmr3m.ttf", 0.92f, thicken, "ja"}};
}

static std::string Utf8(std::initializer_list<char32_t> letters) {
  std::string text;
  auto add = [&](char32_t byte) { text += static_cast<char>(byte); };
  for (char32_t c : letters) {
    if (c < 0x80) add(c);
    else if (c < 0x800) add(0xc0 | c >> 6), add(0x80 | (c & 63));
    else if (c < 0x10000) add(0xe0 | c >> 12), add(0x80 | (c >> 6 & 63)), add(0x80 | (c & 63));
    else add(0xf0 | c >> 18), add(0x80 | (c >> 12 & 63)), add(0x80 | (c >> 6 & 63)), add(0x80 | (c & 63));
  }
  return text;
}

Fonts::Fonts() : Fonts(FilesWith("Dosis-Medium.otf", false), FilesWith("Dosis-Bold.otf", true)) {}

Fonts::Fonts(std::vector<File> text, std::vector<File> bold) {
  if (TTF_Init()) throw std::runtime_error(TTF_GetError());
  for (auto& file : text) m_faces[0].emplace_back().file = std::move(file);
  for (auto& file : bold) m_faces[1].emplace_back().file = std::move(file);
}

Fonts::~Fonts() {
  for (auto& faces : m_faces)
    for (auto& face : faces)
      if (face.font) TTF_CloseFont(face.font);
  TTF_Quit();
}

TTF_Font* Fonts::Open(Face& face, int size) {
  if (face.isMissing) return nullptr;
  if (!face.font) {
    face.font = TTF_OpenFont(face.file.path.c_str(), size);
    if (!face.font) {
      for (auto& faces : m_faces)
        for (auto& other : faces) other.isMissing |= other.file.path == face.file.path;
      LogError("font " + face.file.path + ": " + TTF_GetError());
      return nullptr;
    }
    TTF_SetFontHinting(face.font, TTF_HINTING_LIGHT);  // moves ink to whole rows, leaves the letters' widths
  } else if (face.size != size) {
    TTF_SetFontSize(face.font, size);
  }
  face.size = size;
  return face.font;
}

void Fonts::Read(const std::string& language) {
  m_language = language;
  for (auto& known : m_faceOf) known.clear();
}

bool Fonts::Has(Face& face, char32_t letter) {
  TTF_Font* font = Open(face, face.size ? face.size : kMeasuringSize);
  return font && TTF_GlyphIsProvided32(font, letter);
}

static bool IsSign(char32_t c) { return c >= 0x2e80 && c < 0xfb00; }  // of an East Asian language
static bool IsDigit(char32_t c) { return c >= '0' && c <= '9'; }

// Those of the language that is read come before the others.
template <class Fits> int Fonts::FirstFile(bool bold, Fits fits) {
  auto& faces = m_faces[bold];
  for (const bool isOfAnyLanguage : {false, true})
    for (std::size_t i = 0; i < faces.size(); ++i)
      if ((isOfAnyLanguage || m_language.starts_with(faces[i].file.language)) && fits(faces[i]))
        return static_cast<int>(i);
  return kNone;
}

int Fonts::FileForSigns(const std::u32string& text) {
  if (std::ranges::none_of(text, IsSign)) return kNone;
  return FirstFile(false, [&](Face& face) {
    return std::ranges::all_of(text, [&](char32_t c) { return !IsSign(c) || Has(face, c); });
  });
}

// The first that has the letter, else the first that there is: it shows its own sign for what it lacks.
Fonts::Face* Fonts::FaceFor(char32_t letter, bool bold, int signs) {
  if (signs != kNone && (IsSign(letter) || IsDigit(letter)))
    if (Face& face = m_faces[bold][signs]; Has(face, letter)) return &face;
  auto [known, isNew] = m_faceOf[bold].try_emplace(letter);
  if (!isNew) return known->second;
  int file = FirstFile(bold, [&](Face& face) { return Has(face, letter); });
  if (file == kNone) file = FirstFile(bold, [](const Face& face) { return face.font; });
  return known->second = file == kNone ? nullptr : &m_faces[bold][file];
}

float Fonts::Advance(char32_t letter, bool bold, int signs) {
  Face* face = FaceFor(letter, bold, signs);
  if (!face) return 0.5f;
  auto [at, isNew] = face->advances.try_emplace(letter);
  if (isNew) {
    int pixels = 0;
    TTF_GlyphMetrics32(Open(*face, kMeasuringSize), letter, nullptr, nullptr, nullptr, nullptr, &pixels);
    at->second = static_cast<float>(pixels) * face->file.scale / kMeasuringSize;
  }
  return at->second;
}

float Fonts::Kerning(char32_t left, char32_t right, bool bold, int signs) {
  Face* face = FaceFor(left, bold, signs);
  if (!face || face != FaceFor(right, bold, signs)) return 0;
  auto [at, isNew] = face->kernings.try_emplace({left, right});
  if (isNew) {  // measured, because the library's own kerning call misses most pairs of modern fonts
    TTF_Font* font = Open(*face, kMeasuringSize);
    int pair = 0, one = 0, two = 0;
    TTF_SizeUTF8(font, Utf8({left, right}).c_str(), &pair, nullptr);
    TTF_SizeUTF8(font, Utf8({left}).c_str(), &one, nullptr);
    TTF_SizeUTF8(font, Utf8({right}).c_str(), &two, nullptr);
    at->second = static_cast<float>(pair - one - two) * face->file.scale / kMeasuringSize;
  }
  return at->second;
}

static Fonts::Shape Box(int pixels) {  // in place of a letter when there is no font at all
  Fonts::Shape box{.width = std::max(2, pixels * 2 / 5), .height = std::max(2, pixels * 3 / 5)};
  for (int y = 0; y < box.height; ++y)
    for (int x = 0; x < box.width; ++x)
      box.cover.push_back(x == 0 || y == 0 || x == box.width - 1 || y == box.height - 1 ? 255 : 0);
  return box;
}

// Widens every stroke to the right: the library's own bold clots letters of many strokes.
static void Thicken(Fonts::Shape& shape, float by) {
  const int more = static_cast<int>(std::ceil(by)), width = shape.width + more;
  std::vector<std::uint8_t> thick(static_cast<std::size_t>(width) * shape.height);
  for (int y = 0; y < shape.height; ++y)
    for (int x = 0; x < shape.width; ++x)
      for (int shift = 0; shift <= more; ++shift) {
        const float part = std::min(1.0f, by - static_cast<float>(shift) + 1);  // the last step is a fraction
        const float cover = static_cast<float>(shape.cover[static_cast<std::size_t>(y) * shape.width + x]) * part;
        auto& to = thick[static_cast<std::size_t>(y) * width + x + shift];
        to = std::max(to, static_cast<std::uint8_t>(cover));
      }
  shape.cover = std::move(thick);
  shape.width = width;
  shape.min.x -= std::round(by / 2);
}

Fonts::Shape Fonts::Draw(char32_t letter, bool bold, int pixels, int signs) {
  if (letter == ' ') return {};
  Face* face = FaceFor(letter, bold, signs);
  if (!face) return Box(pixels);
  TTF_Font* font =
      Open(*face, std::max(1, static_cast<int>(std::lround(static_cast<float>(pixels) * face->file.scale))));
  SDL_Surface* drawn = TTF_RenderGlyph32_Blended(font, letter, {255, 255, 255, 255});
  if (!drawn) return {};
  int left = drawn->w, right = 0, top = drawn->h, bottom = 0;
  auto cover = [&](int x, int y) {
    auto* row = static_cast<const char*>(drawn->pixels) + static_cast<std::ptrdiff_t>(y) * drawn->pitch;
    return static_cast<std::uint8_t>(reinterpret_cast<const std::uint32_t*>(row)[x] >> 24);
  };
  for (int y = 0; y < drawn->h; ++y)
    for (int x = 0; x < drawn->w; ++x)
      if (cover(x, y)) left = std::min(left, x), right = std::max(right, x + 1), top = std::min(top, y), bottom = y + 1;
  Shape shape;
  if (left < right) {
    shape.width = right - left, shape.height = bottom - top;
    for (int y = top; y < bottom; ++y)
      for (int x = left; x < right; ++x) shape.cover.push_back(cover(x, y));
    int minX = 0, maxY = 0;
    TTF_GlyphMetrics32(font, letter, &minX, nullptr, nullptr, &maxY, nullptr);
    shape.min = {static_cast<float>(minX), static_cast<float>(maxY - shape.height)};
    if (face->file.thicken > 0) Thicken(shape, face->file.thicken * static_cast<float>(pixels));
  }
  SDL_FreeSurface(drawn);
  return shape;
}
