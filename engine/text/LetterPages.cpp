#include "engine/text/LetterPages.h"

#include "engine/text/Fonts.h"

static constexpr int kPageSize = 1024;
static constexpr std::size_t kMostPages = 6;

const LetterPages::Letter& LetterPages::Find(char32_t which, bool bold, int pixels, int signs) {
  auto [at, isNew] = m_letters.try_emplace({which, bold, pixels, signs});
  Letter& letter = at->second;
  if (!isNew) return letter;
  const Fonts::Shape shape = Fonts::Get().Draw(which, bold, pixels, signs);
  if (shape.cover.empty() || shape.width >= kPageSize || shape.height >= kPageSize) return letter;
  auto spot = m_room.Place(shape.width + 1, shape.height + 1);
  if (!spot) {
    m_pages.push_back(std::make_unique<Texture>(kPageSize, kPageSize, 1, Texture::Kind::Letters));
    const std::vector<std::uint8_t> empty(std::size_t{kPageSize} * kPageSize);
    m_pages.back()->WriteCover(0, 0, kPageSize, kPageSize, empty.data());
    m_room = RowPacker(kPageSize, kPageSize);
    spot = m_room.Place(shape.width + 1, shape.height + 1);
  }
  m_pages.back()->WriteCover(spot->x, spot->y, shape.width, shape.height, shape.cover.data());
  letter.texture = m_pages.back().get();
  letter.min = shape.min;
  letter.size = {static_cast<float>(shape.width), static_cast<float>(shape.height)};
  letter.onTexture = {static_cast<float>(spot->x), static_cast<float>(spot->y)};
  return letter;
}

void LetterPages::EndFrame() {
  if (m_letters.empty()) return;  // what is drawn without text needs no Fonts
  const std::string& language = Fonts::Get().Language();
  if (m_pages.size() <= kMostPages && m_language == language) return;
  m_language = language;
  m_letters.clear();
  m_pages.clear();
  m_room = RowPacker(0, 0);
}
