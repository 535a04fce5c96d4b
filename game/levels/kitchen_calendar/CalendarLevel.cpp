#include "game/levels/kitchen_calendar/CalendarLevel.h"

#include <algorithm>

#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/looks/SpriteShadow.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/levels/kitchen_calendar/CalendarRandomizerData.h"
#include "game/levels/kitchen_calendar/StickerBook.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/StickToSurfaces.h"
#include "game/mechanics/peeling/Stickables.h"
#include "game/mechanics/peeling/StickerObject.h"

REGISTER_COMPONENT(CalendarLevel)

std::vector<Ref<Collider>> CalendarLevel::Surfaces() const {
  std::vector<Ref<Collider>> surfaces = StickableTargets;
  for (const StickerBook* book : {leftStickerSet, rightStickerSet})
    if (book) surfaces.push_back(book->object().Get<Collider>());
  return surfaces;
}

std::vector<SpriteRenderer*> CalendarLevel::StickersOn(const Collider& day) const {
  std::vector<SpriteRenderer*> stickers = day.object().AllInChildren<SpriteRenderer>();
  if (!GuideStickers) return stickers;
  for (SpriteRenderer* given : GuideStickers->AllInChildren<SpriteRenderer>())
    if (day.ShapeContains(given->object().Position().xy())) stickers.push_back(given);
  return stickers;
}

void CalendarLevel::CleanUpPreviousRandomizedLevel() {
  std::vector<Ref<StickerObject>>& stickers = Stickables->stickerObjects;
  for (auto sticker = stickers.rbegin(); sticker != stickers.rend(); ++sticker)
    if (*sticker) DestroyAtFrameEnd(&(*sticker)->object());
  stickers.clear();
  for (StickerBook* book : {leftStickerSet, rightStickerSet})
    if (book) DestroyAtFrameEnd(&book->object());
  for (SceneObject* book : std::vector(StickerBooks->Children()))
    if (book->name.find("Sticker") != std::string::npos) DestroyAtFrameEnd(book);
  for (SceneObject* guide : randomlyGeneratedGuideStickers)
    if (guide) DestroyAtFrameEnd(guide);
  randomlyGeneratedGuideStickers.clear();
  allLevelObjects.clear();
  GuideStickers->SetActive(false);
}

// ---- Another month

void CalendarLevel::GenerateObjectsForRandomizedSet(const CalendarRandomizerData& rngData,
                                                    std::vector<RandomStickerSetInfo> stickerSets, Color bookColor,
                                                    Color headerColor) {
  leftStickerSet = &AddBook(rngData, bookColor, headerColor);
  rightStickerSet = &AddBook(rngData, bookColor, headerColor);
  const Vec3 place = rightStickerSet->object().LocalPosition();
  rightStickerSet->object().SetLocalPosition({-place.x, place.y, 0});

  std::vector<StickerObject*> left = GetStickerOptions(rngData.LeftSideBooks),
                              right = GetStickerOptions(rngData.RightSideBooks);
  auto width = [](const StickerObject* design) { return design->renderer->sprite->Units().x; };
  for (auto* designs : {&left, &right}) StableSort(*designs, [&](auto* a, auto* b) { return width(a) < width(b); });
  StableSort(stickerSets, [](auto& a, auto& b) { return a.GetStickerCount() > b.GetStickerCount(); });

  Stickables->stickerObjects.clear();
  for (const RandomStickerSetInfo& habit : stickerSets) {
    if (left.empty() && right.empty()) {
      LogError("the sticker books offer fewer kinds than this month has habits");
      break;
    }
    const bool isLeftEmptier = leftStickerSet->requiredStickableHeight <= rightStickerSet->requiredStickableHeight;
    const bool goesLeft = right.empty() || (!left.empty() && isLeftEmptier);
    std::vector<StickerObject*>& designs = goesLeft ? left : right;
    StickerObject& design = *designs.front();
    designs.erase(designs.begin());
    constexpr float widest = 1;
    if (width(&design) > widest) design.object().SetLocalScale({0.75f, 0.75f, 0.75f});
    AddHabit(habit, design, goesLeft ? *leftStickerSet : *rightStickerSet);
  }

  LetStickersHold();
  leftStickerSet->SetStickers();
  rightStickerSet->SetStickers();
  SortPlacedStickers();
  const std::vector<Ref<StickerObject>>& stickers = Stickables->stickerObjects;
  SetupLevelObjects({stickers.begin(), stickers.end()}, true, true);
}

StickerBook& CalendarLevel::AddBook(const CalendarRandomizerData& rngData, Color bookColor, Color headerColor) {
  auto& book = *Instantiate(*rngData.StickerbookPrefab, StickerBooks)->Get<StickerBook>();
  if (book.Header) book.Header->color = headerColor;
  if (book.Book) book.Book->color = bookColor;
  return book;
}

std::vector<StickerObject*> CalendarLevel::GetStickerOptions(const std::vector<Ref<StickerBook>>& bookOptions) {
  std::vector<StickerObject*> options;
  const StickerBook* book = Helpers::GetRandomEntry(TheRandom, bookOptions);
  if (!book) return options;
  for (StickerObject* sticker : book->object().AllInChildren<StickerObject>()) {
    sticker->renderer = sticker->object().Get<SpriteRenderer>();
    if (std::ranges::none_of(options,
                             [&](auto* other) { return other->renderer->sprite == sticker->renderer->sprite; }))
      options.push_back(sticker);
  }
  return options;
}

void CalendarLevel::AddHabit(const RandomStickerSetInfo& habit, StickerObject& design, StickerBook& book) {
  std::vector<Ref<StickerObject>> rest;
  for (int i = 0; i < habit.GetStickerCount(); ++i) {
    rest.push_back(Instantiate(design.object())->Get<StickerObject>());
    rest.back()->doPlacedSound = false;
  }
  book.AddStickerSet({rest});

  for (const int day : habit.placedDays) {
    const auto chosen = rest.begin() + TheRandom.Int(0, static_cast<int>(rest.size()));
    PlaceGuideSticker(**chosen, *DateTargets.at(day));
    randomlyGeneratedGuideStickers.push_back(&(*chosen)->object());
    rest.erase(chosen);
  }
  for (StickerObject* sticker : rest) {
    sticker->validAreas.clear();
    for (const int day : habit.requiredDays) sticker->validAreas.push_back(DateTargets.at(day));
    Stickables->stickerObjects.push_back(sticker);
  }
}

void CalendarLevel::LetStickersHold() {
  const std::vector<Ref<Collider>> surfaces = Surfaces();
  for (StickerObject* sticker : Stickables->stickerObjects) {
    if (sticker->pluckObj) sticker->pluckObj->dropTiltRandom = true;
    sticker->stickableAreas = surfaces;
    if (!sticker->stickToSurfaces) sticker->stickToSurfaces = sticker->object().Add<StickToSurfaces>();
    sticker->stickToSurfaces->setSortOrderWhenStuck = false;
  }
}

// ---- What the month shows already

// By chance, but well inside of the day.
static Vec3 PlaceInCell(const Collider& cell) {
  const Vec3 half = cell.WorldBounds().extents;
  return Vec3(Helpers::RandomPointInDisc(TheRandom) * (0.7f * std::min(half.x, half.y)));
}

void CalendarLevel::PlaceGuideSticker(StickerObject& sticker, Collider& target) {
  SceneObject& object = sticker.object();
  object.SetParent(&target.object());
  object.SetLocalRotation(DragObjectBase::RandomTilt());
  object.SetLocalPosition(PlaceInCell(target));
  sticker.validAreas = sticker.insideValidAreas = {&target};
  sticker.SetPlaced(true);
  sticker.SetInteractable(false);
  if (PluckObject* loose = sticker.pluckObj) {
    loose->SetInteractable(false);
    loose->sendToSort = DragObjectBase::SortingLayer::Default;
    loose->SetSortOrderAndZDepth(0);
  }
  if (auto* shadow = object.Get<SpriteShadow>()) shadow->SetEnabled(false);
}

void CalendarLevel::SortPlacedStickers() {
  std::vector<StickerObject*> guides;
  for (const SceneObject* guide : randomlyGeneratedGuideStickers) guides.push_back(guide->Get<StickerObject>());
  auto size = [](const StickerObject* guide) { return Helpers::ColliderArea(*guide->collider); };
  StableSort(guides, [&](auto* a, auto* b) { return size(a) > size(b); });
  int order = 0;
  for (StickerObject* guide : guides) {
    Helpers::SetRendererSortOrder(*guide->renderer, order++, SortingLayer::Background);
    SpreadInCell(*guide, guides);
  }
}

// Away from others on the same day; and from the spot that others have on theirs, so that the month looks lived in.
void CalendarLevel::SpreadInCell(StickerObject& sticker, const std::vector<StickerObject*>& guides) {
  SceneObject& object = sticker.object();
  const auto cell = std::ranges::find_if(DateTargets, [&](auto& day) { return object.IsIn(day->object()); });
  std::vector<StickerObject*> others = (*cell)->object().AllInChildren<StickerObject>();
  std::erase(others, &sticker);

  auto distance = [](const StickerObject* from, Vec3 to) { return Length((from->object().LocalPosition() - to).xy()); };
  auto room = [&](Vec3 place) {
    float sum = 0;
    for (const StickerObject* other : others) sum += distance(other, place);
    return sum;
  };
  auto reach = [](const StickerObject* guide) { return Length(guide->collider->WorldBounds().extents.xy()); };
  auto overlaps = [&](Vec3 place) {
    return std::ranges::any_of(
        guides, [&](auto* guide) { return distance(guide, place) < (reach(guide) + reach(&sticker)) / 3; });
  };

  constexpr int tries = 100;
  float best = room(object.LocalPosition());
  for (int i = 0; i < tries; ++i) {
    const Vec3 place = PlaceInCell(**cell);
    const bool isFree = !overlaps(place);
    if (isFree || room(place) > best) {
      object.SetLocalPosition(place);
      best = room(place);
    }
    if (isFree) return;
  }
}
