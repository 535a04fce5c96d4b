#include "game/levels/kitchen_calendar/Calendar_LevelRandomizer.h"

#include <algorithm>
#include <array>

#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/layouts/DrawLegal.h"

REGISTER_COMPONENT(Calendar_LevelRandomizer)

Month Calendar_LevelRandomizer::Draw(Random& random) {
  constexpr int itemColors = 2, mostHabits = 8;
  SelectLevelColors(random, itemColors);
  Month month{RngData, {}, LevelColors.at(1), LevelColors.at(2)};
  std::vector<RandomStickerSetInfo>& habits = month.habits;

  const int length = std::max(1, Extensions::RandomElement(random, RngData->legalPatternLengths));
  int required = 0, placed = 0;
  do {
    habits.push_back(DrawHabit(random, length, habits));
    required += static_cast<int>(habits.back().requiredDays.size());
    placed += static_cast<int>(habits.back().placedDays.size());
  } while (habits.size() < mostHabits &&
           (required <= RngData->minimumPlaceableStickersCount || placed <= RngData->minimumSetStickersCount ||
            static_cast<int>(habits.size()) < RngData->requiredSetCount));

  // One sticker alone shows no rhythm.
  if (std::ranges::all_of(habits, [](const auto& habit) { return habit.placedDays.size() == 1; })) {
    RandomStickerSetInfo& most = *std::ranges::max_element(habits, {}, &RandomStickerSetInfo::GetStickerCount);
    const auto moved = most.requiredDays.begin() + random.Int(0, static_cast<int>(most.requiredDays.size()));
    most.placedDays.push_back(*moved);
    most.requiredDays.erase(moved);
  }
  return month;
}

RandomStickerSetInfo Calendar_LevelRandomizer::DrawHabit(Random& random, int length,
                                                         const std::vector<RandomStickerSetInfo>& earlier) const {
  constexpr int daysInMonth = 31;
  const int least = RngData->minimumStickersOnCalendar;
  auto drawDays = [&] {
    RandomStickerSetInfo habit{.spacing = length};
    const int multiples = std::max(1, RngData->largestLegalPeriod / length);
    if (RngData->allowMultForSetGaps) habit.spacing *= random.Int(1, multiples + 1);
    habit.startDateIndex = random.Int(0, habit.spacing);
    for (int day = habit.startDateIndex; day < daysInMonth; day += habit.spacing) habit.requiredDays.push_back(day);
    return habit;
  };
  RandomStickerSetInfo habit = DrawLegal("days for a habit", drawDays, [&](const auto& drawn) {
    return static_cast<int>(drawn.requiredDays.size()) > least;
  });

  std::vector<int>& days = habit.requiredDays;
  const std::array ends{days.front(), days.back()};
  const int count = std::min(random.Int(least, least + 2), static_cast<int>(days.size()) - 1);
  auto isTaken = [&](int day) {
    return std::ranges::any_of(earlier, [&](const auto& other) { return Helpers::Contains(other.placedDays, day); });
  };
  for (int i = 0; i < count; ++i) {
    const auto drawn = days.begin() + random.Int(0, static_cast<int>(days.size()));
    auto free = std::find_if_not(drawn, days.end(), isTaken);
    if (free == days.end()) free = std::find_if_not(days.begin(), drawn, isTaken);  // `drawn` when all are taken
    habit.placedDays.push_back(*free);
    days.erase(free);
  }
  // Of every twelfth day, two that follow each other would leave room for one between them. The ends leave no doubt.
  for (const int end : ends) {
    const auto missing = std::ranges::find(days, end);
    const auto inner = std::ranges::find_if(habit.placedDays, [&](int day) { return !Helpers::Contains(ends, day); });
    if (missing != days.end() && inner != habit.placedDays.end()) std::swap(*missing, *inner);
  }
  std::ranges::sort(days);
  return habit;
}
