#include "game/levels/bedtime_stories/RandomizeableBookObject.h"

#include <algorithm>

#include "engine/core/Tweens.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/colours/ColorblindPaletteManager.h"
#include "game/levels/bedtime_stories/BooksRandomizerData.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(RandomizeableBookObject)

void RandomizeableBookObject::Init(const Bookshelf& shelf, int number) {
  book = shelf.books.at(number);
  SetSize({book.width, book.height});
  spineSprite->object().SetActive(shelf.picture != nullptr);
  if (shelf.picture) SetSpineImage(shelf.picture, book.leftEdge, shelf.data->symbolTopPadding);
  for (const Bookshelf::Symbol& symbol : book.symbols) AddSymbol(symbol);
  if (auto* clear = ColorblindPaletteManager::Instance())
    for (SpriteRenderer* symbol : symbols) clear->RegisterObject(symbol);
  ShowByLamplight(shelf);
}

float RandomizeableBookObject::Top() const { return object().Position().y + book.height / 2; }

void RandomizeableBookObject::SetSize(Vec2 size) {
  bookCollider->SetSize(size);
  bookSprite->size = size + Vec2{2 * margin, 2 * margin};
  const Vec2 hole = spineMaskSprite->sprite->Units();
  spineMaskSprite->object().SetLocalScale({size.x / hole.x, size.y / hole.y, 1});
}

void RandomizeableBookObject::SetSpineImage(const Asset<Sprite>& picture, float leftEdge, float bottomPadding) {
  const Vec2 half = picture->Units() * 0.5f;
  spineSprite->sprite = picture;
  spineSprite->object().SetLocalPosition(
      {half.x - book.width / 2 - leftEdge, half.y - book.height / 2 + bottomPadding, 0});
}

void RandomizeableBookObject::AddSymbol(const Bookshelf::Symbol& symbol) {
  auto& picture = Instantiate(*sampleSymbol, symbolContainer)->Need<SpriteRenderer>();
  picture.object().name = "Symbol " + std::to_string(symbols.size());
  picture.object().SetLocalPosition({0, symbol.y, 0});
  picture.sprite = symbol.sprite;
  picture.flipY = symbol.isUpsideDown;
  symbols.push_back(&picture);
}

void RandomizeableBookObject::ShowByLamplight(const Bookshelf& shelf) {
  const auto& bindings = shelf.data->Bindings;
  const auto binding = std::ranges::find(bindings, book.body, &BooksRandomizerData::Binding::color);
  if (binding != bindings.end()) bookSprite->sprite = binding->sprite;
  const Color print = IsPrintedInMilk() ? Color() : book.print;
  spineSprite->SetEnabled(true);
  spineSprite->color = print;
  for (SpriteRenderer* symbol : symbols) {
    symbol->SetEnabled(true);
    symbol->color = print;
  }
}

// Some inks are nearly as dark as the night, and more so those of Colour Assist.
static Color Shining(Color ink) {
  constexpr float kLight = 0.2f;
  const auto* clear = Sprite::isClear ? ColorblindPaletteManager::Instance() : nullptr;
  if (clear)
    if (const auto found =
            std::ranges::find(clear->colorMappings, ink, &ColorblindPaletteManager::ColorMapping::fromColor);
        found != clear->colorMappings.end())
      ink = found->toColor;
  return Lerp(ink, Color(), kLight);
}

void RandomizeableBookObject::ShowByNight(bool printsGlimmer) {
  bookSprite->sprite = dark;
  spineSprite->SetEnabled(printsGlimmer);
  spineSprite->color = glimmer;
  for (std::size_t i = 0; i < symbols.size(); ++i) {
    symbols[i]->SetEnabled(printsGlimmer);
    // One shows the colour that its book has by day.
    symbols[i]->color = IsPrintedInMilk() ? glimmer : Shining(i % 2 ? book.body : book.print);
  }
}

void RandomizeableBookObject::Hide() {
  symbolContainer->SetActive(false);
  spineSprite->object().SetActive(false);
}

void RandomizeableBookObject::Glimmer() {
  constexpr float kGives = 0.16f, kSeconds = 0.5f;
  symbolContainer->SetActive(true);
  spineSprite->object().SetActive(spineSprite->sprite != nullptr);
  TheTweens.MoveLocalY(object(), object().LocalPosition().y - kGives, kSeconds, {.ease = Ease::Punch});
}
