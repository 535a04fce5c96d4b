#include "game/levels/kitchen_calendar/Month.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/levels/kitchen_calendar/CalendarLevel.h"
#include "game/levels/kitchen_calendar/StickerBook.h"

static const Asset<Sprite>& PictureOf(const StickerObject& design) {
  const Asset<Sprite>& picture = design.object().Need<SpriteRenderer>().sprite;
  if (!picture) throw std::runtime_error("the sticker " + design.object().name + " has no picture");
  return picture;
}
static Vec2 SizeOf(const StickerObject& design) { return PictureOf(design)->Units(); }

float RandomStickerSetInfo::StickerScale() const {
  constexpr float widest = 1, smaller = 0.75f;
  return SizeOf(*sticker).x > widest ? smaller : 1;
}

Month CalendarLevel::Draw(Random& random) const {
  Month month = layout;
  if (!month.stickers) return month;
  ChooseStickers(random, month);
  for (RandomStickerSetInfo& habit : month.habits) {
    int left = habit.GetStickerCount();
    for (const int day : habit.placedDays) {
      const int copy = random.Int(0, left--);
      const float degrees = Extensions::CarelessAngle(random);
      habit.given.push_back({copy, PlaceInCell(random, day), degrees});
    }
  }
  SpreadInCells(random, month);
  for (RandomStickerSetInfo& habit : month.habits)
    for (RandomStickerSetInfo::Given& given : habit.given)
      given.at = month.stickers->middleOfDay + given.at * month.stickers->spreadOnDay;
  return month;
}

// ---- Which stickers

std::vector<StickerObject*> CalendarLevel::GetStickerOptions(Random& random,
                                                             const std::vector<Ref<StickerBook>>& bookOptions) {
  std::vector<StickerObject*> options;
  const StickerBook* book = Helpers::GetRandomEntry(random, bookOptions);
  if (!book) return options;
  for (StickerObject* sticker : book->object().AllInChildren<StickerObject>(Inactive::Included))
    if (std::ranges::none_of(options, [&](auto* other) { return PictureOf(*other) == PictureOf(*sticker); }))
      options.push_back(sticker);
  StableSort(options, [](auto* a, auto* b) { return SizeOf(*a).x < SizeOf(*b).x; });
  return options;
}

// The most frequent habit has the narrowest sticker, and each next one goes to the emptier book.
void CalendarLevel::ChooseStickers(Random& random, Month& month) {
  std::vector<StickerObject*> left = GetStickerOptions(random, month.stickers->LeftSideBooks),
                              right = GetStickerOptions(random, month.stickers->RightSideBooks);
  StableSort(month.habits, [](auto& a, auto& b) { return a.GetStickerCount() > b.GetStickerCount(); });
  if (month.habits.size() > left.size() + right.size()) {
    LogError("the sticker books offer fewer kinds than this month has habits");
    month.habits.resize(left.size() + right.size());
  }
  const auto& book = month.stickers->StickerbookPrefab->Need<StickerBook>();
  float leftHeight = 0, rightHeight = 0;
  for (RandomStickerSetInfo& habit : month.habits) {
    habit.isLeft = right.empty() || (!left.empty() && leftHeight <= rightHeight);
    std::vector<StickerObject*>& designs = habit.isLeft ? left : right;
    habit.sticker = designs.front();
    designs.erase(designs.begin());
    (habit.isLeft ? leftHeight : rightHeight) +=
        book.HeightOf(SizeOf(*habit.sticker) * habit.StickerScale(), habit.GetStickerCount());
  }
}

// ---- What the month shows already

// By chance, but well inside of the day.
Vec2 CalendarLevel::PlaceInCell(Random& random, int day) const {
  const Vec3 half = DateTargets.at(day)->WorldBounds().extents;
  return Helpers::RandomPointInDisc(random) * (0.7f * std::min(half.x, half.y));
}

namespace {

struct GivenOnDay {
  int day;
  Vec2 size;  // of its box as it is turned
  RandomStickerSetInfo::Given* given;

  float Area() const { return size.x * size.y; }
  float Reach() const { return Length(size) / 2; }
};

}  // namespace

static std::vector<GivenOnDay> LargestFirst(Month& month) {
  std::vector<GivenOnDay> all;
  for (RandomStickerSetInfo& habit : month.habits)
    for (std::size_t i = 0; i < habit.given.size(); ++i) {
      const Vec3 size = Helpers::GetRawBounds(habit.sticker->object().Need<Collider>()).Size() * habit.StickerScale();
      const Heading heading = HeadingOf(std::abs(habit.given[i].degrees));
      const Vec2 turned{heading.cos * size.x + heading.sin * size.y, heading.sin * size.x + heading.cos * size.y};
      all.push_back({habit.placedDays[i], turned, &habit.given[i]});
    }
  StableSort(all, [](auto& a, auto& b) { return a.Area() > b.Area(); });
  return all;
}

// Away from others on the same day; and from the spot that others have on theirs, so that the month looks lived in.
void CalendarLevel::SpreadInCells(Random& random, Month& month) const {
  constexpr int tries = 100;
  const std::vector<GivenOnDay> all = LargestFirst(month);
  int order = 0;
  for (const GivenOnDay& sticker : all) {
    sticker.given->sortingOrder = order++;
    Vec2& at = sticker.given->at;
    auto room = [&](Vec2 place) {
      float sum = 0;
      for (const GivenOnDay& other : all)
        if (other.day == sticker.day && &other != &sticker) sum += Length(other.given->at - place);
      return sum;
    };
    auto isFree = [&](Vec2 place) {
      return std::ranges::none_of(all, [&](const GivenOnDay& other) {
        return Length(other.given->at - place) < (other.Reach() + sticker.Reach()) / 3;
      });
    };
    float best = room(at);
    for (int i = 0; i < tries; ++i) {
      const Vec2 place = PlaceInCell(random, sticker.day);
      const bool isEnd = isFree(place);
      if (isEnd || room(place) > best) {
        at = place;
        best = room(place);
      }
      if (isEnd) break;
    }
  }
}
