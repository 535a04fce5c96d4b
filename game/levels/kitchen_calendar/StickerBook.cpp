#include "game/levels/kitchen_calendar/StickerBook.h"

#include <cmath>

#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/peeling/StickerObject.h"

REGISTER_COMPONENT(StickerBook)

static int RoundedUp(int count, int by) { return (count + by - 1) / by; }

int StickerBook::Rows(float stickerWidth, int count) const {
  return RoundedUp(count, std::max(1, static_cast<int>(std::floor(defaultBookWidth / stickerWidth))));
}

float StickerBook::HeightOf(Vec2 sticker, int count) const {
  return (sticker.y + stickerSpacing) * static_cast<float>(Rows(sticker.x + stickerSpacing, count));
}

int StickerBook::CalculateStickersInSpecificRow(int numStickersInRow, int stickerIndex, int allStickerCount) {
  const int count = std::min(allStickerCount - stickerIndex, numStickersInRow);
  return RoundedUp(allStickerCount, RoundedUp(allStickerCount, count));
}

void StickerBook::AddStickerSet(StickerSet set) {
  for (StickerObject* sticker : set.stickers) sticker->object().SetParent(&object());
  const Vec3 size = set.stickers.front()->renderer->WorldBounds().Size();
  set.stickerWidth = size.x + stickerSpacing;
  set.stickerHeight = size.y + stickerSpacing;
  requiredStickableHeight += HeightOf(size.xy(), static_cast<int>(set.stickers.size()));
  ActiveStickerSets.push_back(std::move(set));
}

// ---- Laying them out

void StickerBook::SetStickers() {
  SetHeight();
  currentHighestEmptyPoint = requiredStickableHeight / 2;
  for (const StickerSet& set : ActiveStickerSets) LayOut(set);
  for (const auto& [thing, place] : m_stickerStartPositions)
    if (thing && thing->IsIn(object())) thing->SetLocalPosition(Vec3(place));  // not those that are on the calendar
}

void StickerBook::SetHeight() {
  const Vec2 size{defaultBookWidth, requiredStickableHeight + 2 * borderSpacing};
  if (Tack) Tack->SetLocalPosition(Tack->LocalPosition() + Vec3(0, size.y / 2 + topPieceHeight, 0));
  if (auto* sheet = object().Get<SpriteRenderer>()) sheet->size = size;
  if (auto* area = object().Get<BoxCollider>()) {
    area->SetSize(size);
    area->SetOffset({});
  }
}

void StickerBook::LayOut(const StickerSet& set) {
  const int count = static_cast<int>(set.stickers.size()), rows = Rows(set.stickerWidth, count),
            inRow = RoundedUp(count, rows);
  for (int row = 0; row < rows; ++row) {
    const int first = row * inRow;
    const float middle = (static_cast<float>(row) + 0.5f) * set.stickerHeight;
    LayOutRow(set, first, std::min(inRow, count - first), currentHighestEmptyPoint - middle);
  }
  currentHighestEmptyPoint -= set.stickerHeight * static_cast<float>(rows);
}

// Close together in the middle where there is room, or else spread over the whole width.
void StickerBook::LayOutRow(const StickerSet& set, int first, int count, float y) {
  const float spread = (defaultBookWidth - 2 * borderSpacing) / static_cast<float>(count);
  const float close = set.stickerWidth + stickerSpacing;
  const bool hasRoom = count > 1 && spread > close;
  const float apart = hasRoom ? close : spread;
  const float left =
      hasRoom ? (close - close * static_cast<float>(count)) / 2 : (borderSpacing + spread - defaultBookWidth) / 2;
  for (int i = 0; i < count; ++i) {
    const StickerObject& sticker = *set.stickers[first + i];
    const Vec2 place{left + apart * static_cast<float>(i), y};
    m_stickerStartPositions.emplace_back(&sticker.object(), place);
    AddSpot(sticker, place);
  }
}

void StickerBook::AddSpot(const StickerObject& sticker, Vec2 at) {
  if (!exampleStickerSpot) return;
  SceneObject& spot = *Instantiate(*exampleStickerSpot, &object());
  spot.SetLocalScale(sticker.object().LocalScale());
  if (auto* picture = spot.Get<SpriteRenderer>()) {
    picture->sprite = sticker.renderer->sprite;
    picture->color = stickerSpotColor;
  }
  m_stickerStartPositions.emplace_back(&spot, at);
}
