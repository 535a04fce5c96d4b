#include "game/levels/kitchen_calendar/CalendarLevel.h"

#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/looks/SpriteShadow.h"
#include "game/helpers/Sorting.h"
#include "game/levels/kitchen_calendar/MonthPlays.h"
#include "game/levels/kitchen_calendar/StickerBook.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/StickToSurfaces.h"
#include "game/mechanics/peeling/Stickables.h"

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

void CalendarLevel::Init(const Month& month) {
  if (!month.stickers) return;
  CleanUpPreviousRandomizedLevel();
  for (SceneObject* thing : month.stickers->inTheWay) thing->SetActive(false);
  if (auto* ending = object().GetInChildren<MonthPlays>()) ending->celebration = nullptr;
  leftStickerSet = &AddBook(month);
  rightStickerSet = &AddBook(month);
  const Vec3 place = rightStickerSet->object().LocalPosition();
  rightStickerSet->object().SetLocalPosition({-place.x, place.y, 0});
  for (const RandomStickerSetInfo& habit : month.habits) AddHabit(habit);
  LetStickersHold();
  leftStickerSet->SetStickers();
  rightStickerSet->SetStickers();
  const std::vector<Ref<StickerObject>>& stickers = Stickables->stickerObjects;
  SetupLevelObjects({stickers.begin(), stickers.end()}, true, true);
}

StickerBook& CalendarLevel::AddBook(const Month& month) {
  auto& book = *Instantiate(*month.stickers->StickerbookPrefab, StickerBooks)->Get<StickerBook>();
  if (book.Header) book.Header->color = month.headerColor;
  if (book.Book) book.Book->color = month.bookColor;
  return book;
}

void CalendarLevel::AddHabit(const RandomStickerSetInfo& habit) {
  std::vector<Ref<StickerObject>> rest;
  for (int i = 0; i < habit.GetStickerCount(); ++i) {
    SceneObject& copy = *Instantiate(habit.sticker->object());
    copy.SetLocalScale(copy.LocalScale() * habit.StickerScale());
    rest.push_back(copy.Get<StickerObject>());
    rest.back()->doPlacedSound = false;
  }
  (habit.isLeft ? leftStickerSet : rightStickerSet)->AddStickerSet({rest});

  for (std::size_t i = 0; i < habit.given.size(); ++i) {
    const auto copy = rest.begin() + habit.given[i].copy;
    PlaceGuideSticker(**copy, habit.placedDays[i], habit.given[i]);
    rest.erase(copy);
  }
  for (StickerObject* sticker : rest) {
    sticker->validAreas.clear();
    for (const int day : habit.requiredDays) sticker->validAreas.push_back(DateTargets.at(day));
    Stickables->stickerObjects.push_back(sticker);
  }
}

void CalendarLevel::PlaceGuideSticker(StickerObject& sticker, int day, const RandomStickerSetInfo::Given& given) {
  SceneObject& object = sticker.object();
  Collider& target = *DateTargets.at(day);
  object.SetParent(&target.object());
  object.SetLocalRotation(given.degrees);
  object.SetLocalPosition(Vec3(given.at));
  sticker.validAreas = sticker.insideValidAreas = {&target};
  sticker.SetPlaced(true);
  sticker.SetInteractable(false);
  if (PluckObject* loose = sticker.pluckObj) {
    loose->SetInteractable(false);
    loose->sendToSort = DragObjectBase::SortingLayer::Default;
    loose->SetSortOrderAndZDepth(0);
  }
  Helpers::SetRendererSortOrder(*sticker.renderer, given.sortingOrder, SortingLayer::Background);
  if (auto* shadow = object.Get<SpriteShadow>()) shadow->SetEnabled(false);
  randomlyGeneratedGuideStickers.push_back(&object);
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
