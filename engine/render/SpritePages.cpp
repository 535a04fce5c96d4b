#include "engine/render/SpritePages.h"

#include <algorithm>
#include <optional>
#include <utility>

static constexpr int kPageSize = 4096;

SpritePages::~SpritePages() {
  for (Page& page : m_pages) Clear(page);
}

const SpritePlace* SpritePages::Find(const Sprite& asked) {
  const Sprite& sprite = asked.Seen();
  if (sprite.m_place) return sprite.m_place.get();
  Prepare(sprite);
  m_missing.insert(&sprite);
  return nullptr;
}

void SpritePages::Prepare(const Sprite& asked) {
  const Sprite& sprite = asked.Seen();
  if (!sprite.m_place && m_awaited.insert(&sprite).second) m_reader.Ask(sprite.shared_from_this());
}

bool SpritePages::LoadMissing(int frame) {
  DropLeftOver(frame);
  const bool wasMissing = !m_missing.empty();
  if (m_awaited.empty() || (!wasMissing && !m_reader.IsDone())) return false;
  std::vector<Picture> pictures;
  do {
    for (Picture& picture : m_reader.Take(wasMissing)) {
      m_missing.erase(picture.sprite.get());
      m_awaited.erase(picture.sprite.get());
      pictures.push_back(std::move(picture));
    }
  } while (!m_missing.empty());
  MakeRoom(frame);
  // Tallest first wastes least; names settle the rest, so that a page is the same on every machine.
  std::sort(pictures.begin(), pictures.end(), [](const Picture& a, const Picture& b) {
    return std::pair(-a.copies[0].height, a.sprite->name) < std::pair(-b.copies[0].height, b.sprite->name);
  });
  for (std::size_t i = 0; i < pictures.size(); ++i) Place(pictures[i], std::span(pictures).subspan(i), frame);
  return wasMissing;
}

void SpritePages::Place(Picture& picture, std::span<const Picture> rest, int frame) {
  const Pixels& whole = picture.copies[0];
  std::optional<RowPacker::Spot> spot;
  Page* page = nullptr;
  for (std::size_t i = 0; i < m_pages.size() && !spot; ++i)
    if ((spot = m_pages[i].room.Place(whole.width, whole.height))) page = &m_pages[i];
  if (!spot) {
    page = &AddPage(rest);
    spot = page->room.Place(whole.width, whole.height);
  }
  for (int i = 0; const Pixels& copy : picture.copies) {
    page->texture->Write(copy, spot->x >> i, spot->y >> i, i);
    ++i;
  }
  page->texture->lastUsed = frame;
  page->sprites.push_back(picture.sprite);
  const Vec2 corner = picture.corner + Vec2{static_cast<float>(spot->x), static_cast<float>(spot->y)};
  picture.sprite->m_place.reset(
      new SpritePlace{page->texture.get(), corner, picture.ink, picture.outline, picture.isOpaque});
  picture.copies.clear();
}

// Big enough for what comes next; a big picture gets one to itself.
SpritePages::Page& SpritePages::AddPage(std::span<const Picture> next) {
  int width = next[0].copies[0].width, height = next[0].copies[0].height;
  if (next[0].IsSmall()) {
    RowPacker room(kPageSize, kPageSize);
    for (const Picture& picture : next)
      if (picture.IsSmall() && !room.Place(picture.copies[0].width, picture.copies[0].height)) break;
    width = kPageSize, height = std::max(room.Used(), 512);
  }
  auto texture = std::make_unique<Texture>(width, height, Picture::kSmallest + 1);
  return m_pages.emplace_back(Page{std::move(texture), RowPacker(width, height), {}});
}

std::size_t SpritePages::Bytes() const {
  std::size_t bytes = 0;
  for (const Page& page : m_pages) bytes += page.texture->Bytes();
  return bytes;
}

void SpritePages::MakeRoom(int frame) {
  while (Bytes() > mostBytes) {
    auto oldest = std::min_element(m_pages.begin(), m_pages.end(), [](const Page& a, const Page& b) {
      return a.texture->lastUsed < b.texture->lastUsed;
    });
    if (oldest->texture->lastUsed >= frame) return;
    Clear(*oldest);
    m_pages.erase(oldest);
  }
}

// A page goes when some of its sprites have gone and nobody draws the others in the second that follows. These come
// back when they are needed. It is asked once, so that what a menu covers for a while stays.
void SpritePages::DropLeftOver(int frame) {
  constexpr int kFrames = 60;
  std::erase_if(m_pages, [&](Page& page) {
    const auto gone = std::count_if(page.sprites.begin(), page.sprites.end(),
                                    [](const std::weak_ptr<const Sprite>& sprite) { return sprite.expired(); });
    if (gone != page.gone) page.gone = gone, page.lostInFrame = frame;
    const bool drops = frame == page.lostInFrame + kFrames && page.texture->lastUsed <= page.lostInFrame;
    if (drops) Clear(page);
    return drops;
  });
}

void SpritePages::Clear(Page& page) {
  for (auto& sprite : page.sprites)
    if (Asset<Sprite> present = sprite.lock()) present->m_place.reset();
}
