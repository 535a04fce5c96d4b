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
  if (sprite.m_place) {
    if (!sprite.m_repainted.empty()) Repaint(sprite);
    return sprite.m_place.get();
  }
  Prepare(sprite);
  m_missing.insert(&sprite);
  return nullptr;
}

void SpritePages::Prepare(const Sprite& asked) {
  const Sprite& sprite = asked.Seen();
  if (!sprite.m_place && m_awaited.insert(&sprite).second) m_reader.Ask(sprite.shared_from_this());
}

const Texture& SpritePages::Alone(const Sprite& asked) {
  std::unique_ptr<Texture>& texture = m_alone[asked.Seen().shared_from_this()];
  if (!texture) {
    const Pixels pixels = asked.Seen().Read().Flipped();
    texture = std::make_unique<Texture>(pixels.width, pixels.height);
    texture->Write(pixels);
  }
  return *texture;
}

bool SpritePages::LoadMissing(int frame) {
  DropLeftOver(frame);
  MakeRoom(frame);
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
  picture.sprite->m_place.reset(new SpritePlace{page->texture.get(), picture.sprite->size, corner, picture.ink,
                                                picture.outline, picture.isOpaque});
  picture.copies.clear();
}

// Tiles that lie side by side go in one piece, with all that the smaller copies mix into theirs.
void SpritePages::Repaint(const Sprite& sprite) {
  SpritePlace& place = *sprite.m_place;
  const Pixels& image = *sprite.m_pixels;
  const std::vector<bool> tiles = std::exchange(sprite.m_repainted, {});
  const int columns = TilesAcross(image.width), rows = TilesAcross(image.height);
  const auto [min, max] = place.ink;
  const bool isAlone = place.texture->Width() == image.width && place.texture->Height() == image.height;
  const PixelBox whole{0, 0, image.width, image.height};
  const PixelBox ink{static_cast<int>(min.x), image.height - static_cast<int>(max.y), static_cast<int>(max.x),
                     image.height - static_cast<int>(min.y)};
  const PixelBox known = isAlone ? whole : ink, copy = isAlone ? whole : Picture::CopyOf(ink);
  const int x = static_cast<int>(place.corner.x) + copy.left;  // of the copy on the texture
  const int y = static_cast<int>(place.corner.y) - image.height + copy.top;
  auto within = [](int from, int to, int start, int end) {  // whole blocks of the smallest copy
    constexpr int block = Picture::kAlign;
    return std::pair{std::max((from - Picture::kEdge - start) / block * block, 0) + start,
                     std::min((to + Picture::kEdge - start + block - 1) / block * block + start, end)};
  };
  for (int row = 0; row < rows; ++row) {
    const auto [top, bottom] = within(row * kTile, (row + 1) * kTile, copy.top, copy.bottom);
    for (int column = 0, end; column < columns; column = end + 1) {
      for (end = column; end < columns && tiles[row * columns + end];) ++end;
      const auto [left, right] = within(column * kTile, end * kTile, copy.left, copy.right);
      if (end == column || left >= right || top >= bottom) continue;
      Pixels part = image.Part({left, top, right, bottom}, known);
      for (int i = 0; i <= Picture::kSmallest; ++i) {
        place.texture->Write(part, (x + left - copy.left) >> i, (y + top - copy.top) >> i, i);
        part = part.Halved();
      }
    }
  }
  place.isOpaque = false;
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

// A page goes with the last of its sprites, or when some of them have gone and nobody draws the others in the second
// that follows. These come back when they are needed. It is asked once, so that what a menu covers for a while stays.
void SpritePages::DropLeftOver(int frame) {
  std::erase_if(m_alone, [](const auto& picture) { return picture.first.expired(); });
  constexpr int kFrames = 60;
  std::erase_if(m_pages, [&](Page& page) {
    const auto gone = std::count_if(page.sprites.begin(), page.sprites.end(),
                                    [](const std::weak_ptr<const Sprite>& sprite) { return sprite.expired(); });
    if (gone != page.gone) page.gone = gone, page.lostInFrame = frame;
    const bool isLeftOver = frame == page.lostInFrame + kFrames && page.texture->lastUsed <= page.lostInFrame;
    const bool drops = isLeftOver || gone == std::ssize(page.sprites);
    if (drops) Clear(page);
    return drops;
  });
}

void SpritePages::Clear(Page& page) {
  for (auto& sprite : page.sprites)
    if (Asset<Sprite> present = sprite.lock()) present->m_place.reset();
}
