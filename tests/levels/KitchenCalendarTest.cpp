#include <algorithm>

#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Sorting.h"
#include "game/levels/kitchen_calendar/CalendarLevel.h"
#include "game/levels/kitchen_calendar/Calendar_LevelRandomizer.h"
#include "game/levels/kitchen_calendar/StickerBook.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/Stickables.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DayPlayer.h"

namespace {

// Those still in their book come first, so each "Fish" is the next one.
const LevelSolution s_everyHabit{"Kitchen Calendar",
                                 "Stickables_0",
                                 {Put("Wreath", {1.5f, -2.4f}), Put("Wreath", {0.2f, -0.9f}),
                                  Put("Biscuit", {0.2f, -2.3f}), Put("Biscuit", {0, -3.9f}), Put("Biscuit", {0, -1.1f}),
                                  Put("Fish", {-2.9f, -3.8f}), Put("Fish", {-1.4f, -2.4f}), Put("Fish", {0, -1.0f})}};
// Another month is torn off by hand once it is full.
void TearMonthOff(LevelPlayer& player) {
  player.Until("it asks for the hand", [&] { return player.Loose("Corner").Interactable(); }, 5);
  player.Put("Corner", {2, -2});
}
const DaySolution s_tornOff{"levels/kitchen_calendar", [](LevelPlayer& player) {
                              PutAllOnPlaces(player);
                              TearMonthOff(player);
                            }};
const LevelStep s_anotherMonth{"Another Month", 2, "day", 0.2f, {[](LevelPlayer& player) { PutAllOnPlaces(player); }}};

struct KitchenCalendar : testing::Test, LevelPlayer {
  KitchenCalendar() : LevelPlayer("Kitchen Calendar") {}

  // Takes the next one of the kind, and says where it has come to rest.
  SceneObject& Stick(const char* kind, Vec2 to) {
    SceneObject& sticker = Thing(kind);
    Try(kind, to);
    Wait(0.5f);
    return sticker;
  }
};

TEST_F(KitchenCalendar, OnlyTheRightDayHoldsAStickerStraight) {
  const SceneObject& right = Stick("Fish", {-1.2f, -1.9f});
  EXPECT_TRUE(right.Get<StickerObject>()->Placed());
  EXPECT_EQ(right.Position().xy(), At("Day 22"));
  EXPECT_NEAR(SignedAngle(right.Rotation()), 0, 0.01f);
  EXPECT_TRUE(right.Child("Pin")->IsActive());

  const SceneObject& wrong = Stick("Fish", {-4.2f, -1.9f});
  EXPECT_FALSE(wrong.Get<StickerObject>()->Placed());
  EXPECT_FALSE(wrong.Child("Pin")->IsActive());
  EXPECT_LT(Length(wrong.Position().xy() - At("Day 20")), 0.35f) << "it lies over no line";
  EXPECT_GT(std::abs(SignedAngle(wrong.Rotation())), 5);
}

TEST_F(KitchenCalendar, ADayTakesEachHabitOnce) {
  const Vec2 first = At("Biscuit");
  const SceneObject& given = Stick("Biscuit", At("Day 9"));
  EXPECT_LT(Length(given.Position().xy() - first), 0.1f) << "one is there from the first";

  Stick("Biscuit", At("Day 16"));
  const Vec2 from = At("Biscuit");
  const SceneObject& second = Stick("Biscuit", At("Day 16") + Vec2{0.2f, 0.2f});
  EXPECT_LT(Length(second.Position().xy() - from), 0.1f);
  EXPECT_FALSE(second.Get<StickerObject>()->Placed());
  EXPECT_TRUE(Stick("Wreath", At("Day 16")).Get<StickerObject>()->Placed()) << "others may meet there";
  EXPECT_TRUE(Stick("Biscuit", At("Day 23")).Get<StickerObject>()->Placed()) << "it can be taken again";
}

TEST_F(KitchenCalendar, WhatBelongsNowhereGoesHome) {
  struct Case {
    const char *kind, *where;
    Vec2 to;
  };
  for (const Case& c : {Case{"Wreath", "the wall", {0, 4.8f}},
                        {"Biscuit", "a day of the month before", {-4.2f, 2.3f}},
                        {"Wreath", "the sheet of the fish", {7.2f, 2}},
                        {"Fish", "the cat", {7.2f, -3}}}) {
    const Vec2 home = At(c.kind);
    const SceneObject& sticker = Stick(c.kind, c.to);
    Wait(2.2f);  // the cat tastes it first
    EXPECT_LT(Length(sticker.Position().xy() - home), 0.1f) << c.kind << " on " << c.where;
    EXPECT_TRUE(sticker.Get<PluckObject>()->Interactable()) << c.kind;
  }
}

TEST_F(KitchenCalendar, NoStickerHidesADate) {
  Stick("Wreath", At("Day 24"));
  const SceneObject& dates = Thing("Dates");
  const int order = dates.Get<SpriteRenderer>()->sortingOrder;
  EXPECT_GE(order, Thing("Day 24").Get<SortingGroup>()->sortingOrder);
  EXPECT_TRUE(Helpers::IsListedAfter(dates, Thing("Day 24")));
  for (const auto* given : Thing("Given").AllInChildren<SpriteRenderer>()) {
    EXPECT_GE(order, given->sortingOrder) << given->object().name;
    EXPECT_TRUE(Helpers::IsListedAfter(dates, given->object())) << given->object().name;
  }
}

// From one day of its habit to the next, and then it flutters.
TEST_F(KitchenCalendar, PawsCountTheDaysForAStickerThatIsWrong) {
  struct Case {
    const char* kind;
    int paws;
  };
  for (const Case& c : {Case{"Fish", 5}, {"Biscuit", 6}, {"Wreath", 7}}) {
    const SceneObject& wrong = Stick(c.kind, At("Day 12"));
    const float rest = wrong.Rotation();
    float most = 0;
    std::size_t paws = 0;
    for (int i = 0; i < 240; ++i) {
      Frames(1);
      most = std::max(most, std::abs(SignedAngle(wrong.Rotation() - rest)));
      paws = std::max(paws, Thing("Steps").AllInChildren<SpriteRenderer>().size());
    }
    EXPECT_GT(most, 5) << c.kind;
    EXPECT_EQ(paws, c.paws) << c.kind;
    Stick(wrong.name.c_str(), {0, 4.8f});
  }
}

TEST_F(KitchenCalendar, EachHabitThatIsWrongIsCountedAtOnce) {
  const SceneObject& fish = Stick("Fish", At("Day 26"));
  Stick("Wreath", At("Day 13"));
  Stick("Wreath", At("Day 21"));
  const float rest = fish.Rotation();
  Until("the fish flutters", [&] { return std::abs(SignedAngle(fish.Rotation() - rest)) > 5; }, 7);
}

TEST_F(KitchenCalendar, TheLastStickerInItsBookIsCountedOnceTheHandHasRested) {
  const auto isCounted = [&] { return !Thing("Steps").AllInChildren<SpriteRenderer>().empty(); };
  for (std::size_t i = 0; i + 1 < s_everyHabit.moves.size(); ++i) s_everyHabit.moves[i](*this);
  Wait(4);
  EXPECT_FALSE(isCounted()) << "who plays on needs no help";
  Until("it is counted", isCounted, 4);
}

// ---- A month from a seed

struct AnotherMonth : KitchenCalendar {
  CalendarLevel& calendar = *Level()->LevelTransform()->Get<CalendarLevel>();

  void Build(int seed) {
    Random random(seed);
    calendar.layout = {Thing("Other Months").Get<CalendarRandomizerData>(),
                       {{0, 7, {0, 7}, {14, 21, 28}}, {2, 6, {2, 8, 14}, {20, 26}}, {5, 8, {5, 13}, {21, 29}}},
                       {1, 0, 0, 1},
                       {0, 0, 1, 1}};
    calendar.Init(calendar.Draw(random));
    Frames(3);
  }
  std::vector<Vec2> Places() const {
    std::vector<Vec2> places;
    for (const StickerObject* sticker : calendar.object().AllInChildren<StickerObject>())
      places.push_back(sticker->object().Position().xy());
    return places;
  }
};

TEST_F(AnotherMonth, IsTheSameForTheSameSeedAndCanBeSolved) {
  Build(5);
  const std::vector<Vec2> first = Places();
  EXPECT_EQ(first.size(), 14u) << "those of the month before have gone";
  Build(6);
  EXPECT_NE(Places(), first);
  Build(5);
  EXPECT_EQ(Places(), first);

  EXPECT_EQ(calendar.randomlyGeneratedGuideStickers.size(), 7u);
  for (const SceneObject* guide : calendar.randomlyGeneratedGuideStickers) {
    EXPECT_TRUE(guide->Get<StickerObject>()->Placed());
    EXPECT_FALSE(guide->Get<PluckObject>()->Interactable());
  }
  EXPECT_EQ(calendar.allLevelObjects.size(), 7u);
  EXPECT_EQ(calendar.leftStickerSet->object().Position().x, -calendar.rightStickerSet->object().Position().x);

  for (const Ref<StickerObject>& sticker : std::vector(calendar.Stickables->stickerObjects)) {
    EXPECT_EQ(Solution(), "");
    const Collider* free = nullptr;
    for (const Collider* day : sticker->validAreas)
      if (!day->object().Child(sticker->object().name)) free = day;
    sticker->object().name += " in the hand";
    Try(sticker->object().name, free->object().Position().xy());
    sticker->object().name.resize(sticker->object().name.size() - std::string(" in the hand").size());
  }
  Wait(1);
  EXPECT_EQ(Solution(), "") << "its page waits for the hand";
  TearMonthOff(*this);
  Until("it is solved", [&] { return Solution() == "Stickables_0"; }, 5);
}

TEST_F(AnotherMonth, PawsCountOnFromTheOnlyDayThatIsSeen) {
  calendar.layout = {Thing("Other Months").Get<CalendarRandomizerData>(), {{0, 6, {0, 30}, {6, 12, 18, 24}}}, {}, {}};
  Random random(5);
  calendar.Init(calendar.Draw(random));
  Frames(3);
  const StickerObject& sticker = *calendar.Stickables->stickerObjects.front();
  Try(sticker.object().name, At("Day 8"));
  Until(
      "five days lie between two of its own",
      [&] { return Thing("Steps").AllInChildren<SpriteRenderer>().size() == 5; }, 5);
}

// Several rules that a hand-made month would keep, too.
TEST_F(AnotherMonth, HasHabitsThatCanBeReadFromWhatIsThere) {
  auto& randomizer = *calendar.object().Get<Calendar_LevelRandomizer>();
  for (int seed = 0; seed < 3000; ++seed) {
    SCOPED_TRACE(seed);
    Random random(seed);
    const Month month = randomizer.Draw(random);
    ASSERT_GE(month.habits.size(), 3u);
    ASSERT_LE(month.habits.size(), 8u);
    std::size_t toPlace = 0, given = 0;
    for (const RandomStickerSetInfo& habit : month.habits) {
      std::vector<int> days = habit.placedDays, expected;
      days.insert(days.end(), habit.requiredDays.begin(), habit.requiredDays.end());
      std::ranges::sort(days);
      for (int day = habit.startDateIndex; day < 31; day += habit.spacing) expected.push_back(day);
      ASSERT_EQ(days, expected);
      ASSERT_NE(habit.spacing % 7, 0) << "a column of the calendar needs no counting";
      ASSERT_GE(habit.placedDays.size(), 2u);
      ASSERT_FALSE(habit.requiredDays.empty());
      toPlace += habit.requiredDays.size(), given += habit.placedDays.size();
    }
    ASSERT_TRUE(month.habits.size() == 8 || (toPlace > 6 && given > 5));
  }
}

TEST_F(AnotherMonth, FitsBesideTheCalendar) {
  for (int seed = 0; seed < 60; ++seed) {
    Random random(seed);
    calendar.layout = calendar.object().Get<Calendar_LevelRandomizer>()->Draw(random);
    calendar.Init(calendar.Draw(random));
    for (const StickerBook* book : {&*calendar.leftStickerSet, &*calendar.rightStickerSet}) {
      const Bounds area = book->object().Get<Collider>()->WorldBounds();
      EXPECT_LT(area.Max().y, 4.8f) << seed;
      EXPECT_GT(area.Min().y, -1.9f) << seed << ": the cat sits there";
    }
    Frames(1);
  }
}

// Of three stickers on one day, whatever the hand does with the last one.
TEST_F(AnotherMonth, LeavesRoomForTheDateOfADay) {
  calendar.layout = {Thing("Other Months").Get<CalendarRandomizerData>(),
                     {{0, 7, {0, 14}, {7, 21, 28}}, {2, 6, {2, 14}, {8, 20, 26}}, {4, 5, {4, 9}, {14, 19, 24}}}};
  Random random(1);
  calendar.Init(calendar.Draw(random));
  Frames(3);
  const SceneObject& day = calendar.DateTargets[14]->object();
  const auto& all = calendar.Stickables->stickerObjects;
  const SceneObject& last = (*std::ranges::find_if(all, [&](const auto& sticker) {
                              return sticker->validAreas.at(0) == calendar.DateTargets[14];
                            }))->object();
  Drag(last.Position().xy(), day.Position().xy() + Vec2{-0.3f, 0.2f});
  Wait(0.5f);
  const std::vector<StickerObject*> stickers = day.AllInChildren<StickerObject>();
  ASSERT_EQ(stickers.size(), 3u);
  constexpr float wide = 0.58f;
  const Rect date{{-0.7f, 0.15f}, {0, 0.6f}};
  for (const StickerObject* sticker : stickers) {
    const Vec2 at = sticker->object().LocalPosition().xy();
    EXPECT_TRUE(Common(Rect::Around(at, {wide, wide}), date).IsEmpty()) << at.x << ", " << at.y;
    for (const StickerObject* other : stickers)
      if (other != sticker) EXPECT_GT(Length(other->object().LocalPosition().xy() - at), wide);
  }
}

TEST_F(AnotherMonth, HidesNoStickerBehindAnother) {
  calendar.layout = {Thing("Other Months").Get<CalendarRandomizerData>(),
                     {{0, 7, {0, 14}, {7, 21, 28}}, {2, 6, {2, 8}, {14, 20, 26}}}};
  Random random(1);
  calendar.Init(calendar.Draw(random));
  Frames(3);
  const SceneObject& day = calendar.DateTargets[14]->object();
  const SceneObject& given = day.AllInChildren<StickerObject>().at(0)->object();
  const auto& all = calendar.Stickables->stickerObjects;
  SceneObject& second = (*std::ranges::find_if(all, [&](const auto& sticker) {
                          return sticker->validAreas.at(0) == calendar.DateTargets[14];
                        }))->object();
  Drag(second.Position().xy(), given.Position().xy());
  Wait(0.5f);
  EXPECT_TRUE(second.Get<StickerObject>()->Placed());
  EXPECT_GT(Length(second.Position().xy() - given.Position().xy()), 0.55f);
  for (const SceneObject* sticker : std::initializer_list<const SceneObject*>{&second, &given})
    EXPECT_TRUE(calendar.DateTargets[14]->ShapeContains(sticker->Position().xy()));
}

TEST(StickerBook, FillsRowsAsEvenlyAsItCan) {
  struct Case {
    int inRow, from, of, expected;
  };
  for (const Case& c : {Case{5, 0, 9, 5}, {4, 0, 10, 4}, {4, 4, 10, 4}, {4, 0, 6, 3}, {4, 0, 3, 3}})
    EXPECT_EQ(StickerBook::CalculateStickersInSpecificRow(c.inRow, c.from, c.of), c.expected) << c.of;
}

}  // namespace
