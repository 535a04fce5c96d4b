#include "game/levels/kitchen_calendar/CalendarLevel.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/looks/SpriteShadow.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/levels/kitchen_calendar/CountsDays.h"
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

// One or two lie below the date, within the lines.
static void MoveApart(std::vector<Vec2>& places) {
  constexpr float apart = 0.62f;
  constexpr int rounds = 40;
  constexpr Vec2 least{-0.36f, -0.44f}, most{0.38f, -0.18f};
  for (int round = 0; round < rounds; ++round) {
    for (std::size_t i = 0; i < places.size(); ++i)
      for (std::size_t j = 0; j < i; ++j) {
        const Vec2 between = places[i] - places[j];
        const float distance = Length(between), missing = apart - distance;
        if (missing <= 0) continue;
        const Vec2 way = std::abs(between.x) > 0.01f ? between * (missing / distance / 2) : Vec2{missing / 2, 0};
        places[i] += way;
        places[j] -= way;
      }
    for (Vec2& place : places) place = {Clamp(place.x, least.x, most.x), Clamp(place.y, least.y, most.y)};
  }
}

// More of them only have room around the date, which has the upper left corner. Each other one takes what is nearest.
static void TakeCorners(std::vector<Vec2>& places) {
  std::vector<Vec2*> left;
  for (Vec2& place : places) left.push_back(&place);
  for (const Vec2 corner : {Vec2{0.38f, 0.3f}, {-0.34f, -0.42f}, {0.37f, -0.4f}, {0.02f, -0.3f}}) {
    if (left.empty()) return;
    const auto nearest = std::ranges::min_element(left, {}, [&](const Vec2* place) { return Length(*place - corner); });
    **nearest = corner;
    left.erase(nearest);
  }
}

void CalendarLevel::MakeRoom(const Collider& day, float seconds) const {
  const std::vector<StickerObject*> stickers = day.object().AllInChildren<StickerObject>();
  std::vector<Vec2> places;
  for (const StickerObject* sticker : stickers) places.push_back(sticker->object().LocalPosition().xy());
  if (places.size() > 2) TakeCorners(places);
  else MoveApart(places);
  for (std::size_t i = 0; i < places.size(); ++i) {
    SceneObject& sticker = stickers[i]->object();
    TheTweens.MoveLocal(sticker, Vec3(places[i], sticker.LocalPosition().z), seconds, {.ease = Ease::OutBack});
  }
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
  if (!month.stickers->pages.empty()) HangUp(*month.stickers);
  leftStickerSet = &AddBook(month);
  rightStickerSet = &AddBook(month);
  const Vec3 place = rightStickerSet->object().LocalPosition();
  rightStickerSet->object().SetLocalPosition({-place.x, place.y, 0});
  for (const RandomStickerSetInfo& habit : month.habits) AddHabit(habit);
  for (const Collider* day : DateTargets) MakeRoom(*day, 0);
  LetStickersHold();
  leftStickerSet->SetStickers();
  rightStickerSet->SetStickers();
  const std::vector<Ref<StickerObject>>& stickers = Stickables->stickerObjects;
  SetupLevelObjects({stickers.begin(), stickers.end()}, true, true);
}

void CalendarLevel::HangUp(const CalendarRandomizerData& calendar) {
  const auto& page = Helpers::InTurn(calendar.pages, RandomSeed());
  calendar.wall->sprite = page.wall;
  calendar.sheet->sprite = page.sheet;
  calendar.dates->sprite = page.dates;
  calendar.next->sprite = page.next;
  calendar.next->object().SetActive(true);
  calendar.fullMonth->SetActive(true);
  calendar.passenger->SetLocalPosition(Vec3(page.passenger));
  calendar.passenger->SetLocalRotation(page.leaning);

  constexpr int daysInWeek = 7;
  constexpr float cell = 1.45f;
  constexpr Vec2 first{-4.35f, 2.23f};
  for (std::size_t i = 0; i < DateTargets.size(); ++i) {
    const int place = page.firstDay + static_cast<int>(i), column = place % daysInWeek, row = place / daysInWeek;
    DateTargets[i]->object().SetLocalPosition(
        Vec3(first + Vec2{static_cast<float>(column), static_cast<float>(-row)} * cell));
  }
  if (auto* counts = object().GetInChildren<CountsDays>()) counts->StepBesideStickers();
  if (auto* ending = object().GetInChildren<MonthPlays>()) ending->TurnPage(object().Need<Animator>());
}

StickerBook& CalendarLevel::AddBook(const Month& month) {
  auto& book = Instantiate(*month.stickers->StickerbookPrefab, StickerBooks)->Need<StickerBook>();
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
