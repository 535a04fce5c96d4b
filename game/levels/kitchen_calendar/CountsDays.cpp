#include "game/levels/kitchen_calendar/CountsDays.h"

#include <algorithm>
#include <set>

#include "engine/animation/Animator.h"
#include "engine/core/Waits.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/levels/kitchen_calendar/CalendarLevel.h"
#include "game/levels/kitchen_calendar/HabitSticker.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/Stickables.h"
#include "game/mechanics/peeling/StickerObject.h"

REGISTER_COMPONENT(CountsDays)

std::vector<StickerObject*> CountsDays::Strays() const {
  std::vector<StickerObject*> strays;
  for (StickerObject* sticker : object().NeedInParents<CalendarLevel>().Stickables->stickerObjects)
    if (sticker && !sticker->Placed() && HabitSticker::DayOf(*sticker)) strays.push_back(sticker);
  return strays;
}

// What the hand had last and has gone back there, or the only one that has never left it.
std::vector<StickerObject*> CountsDays::LeftInBook() const {
  if (m_next && !m_next->Placed()) return {&*m_next};
  std::vector<StickerObject*> left;
  for (StickerObject* sticker : object().NeedInParents<CalendarLevel>().Stickables->stickerObjects)
    if (sticker && !sticker->Placed()) left.push_back(sticker);
  return left.size() == 1 ? left : std::vector<StickerObject*>();
}

void CountsDays::Update() {
  if (!Hand().IsBroken()) return;
  m_count.Stop();
  HidePaws();
  for (StickerObject* sticker : object().NeedInParents<CalendarLevel>().Stickables->stickerObjects)
    if (sticker && sticker->pluckObj->isBeingHeld) m_next = sticker;
}

bool CountsDays::Holds() const {
  return !Hand().IsBroken() && (!Strays().empty() || (Hand().IsLong() && !LeftInBook().empty()));
}

void CountsDays::Show() {
  std::vector<StickerObject*> strays = Strays();
  if (strays.empty()) strays = LeftInBook();
  if (strays.empty()) return;
  const auto next = std::ranges::find_if(strays, [this](const auto* stray) { return m_next == stray; });
  if (next != strays.end()) std::ranges::rotate(strays, next);
  m_next = strays.size() > 1 ? strays[1] : strays[0];
  std::vector<Ref<StickerObject>> ofEachKind;
  for (StickerObject* stray : strays) {
    auto isAlike = [stray](const auto& other) { return other->renderer->sprite == stray->renderer->sprite; };
    if (std::ranges::none_of(ofEachKind, isAlike)) ofEachKind.push_back(stray);
  }
  m_count = Count(std::move(ofEachKind));
}

// The two nearest days on which the habit is seen, or the first one that is and the next on which it is due; where that
// is the last, the one before it.
CountsDays::Span CountsDays::SpanOf(const StickerObject& sticker) const {
  const auto& calendar = object().NeedInParents<CalendarLevel>();
  std::vector<int> seen;
  std::set<int> due;
  for (int day = 0; day < static_cast<int>(calendar.DateTargets.size()); ++day) {
    const Collider& target = *calendar.DateTargets[day];
    const bool isDue = std::ranges::find(sticker.validAreas, &target) != sticker.validAreas.end();
    const bool isSeen = std::ranges::any_of(calendar.StickersOn(target), [&](const SpriteRenderer* other) {
      const auto* loose = other->object().Get<StickerObject>();
      return other->sprite == sticker.renderer->sprite && (!loose || loose->Placed());
    });
    if (isSeen) seen.push_back(day);
    if (isSeen || isDue) due.insert(day);
  }
  int days = 31;
  for (auto day = due.begin(); std::next(day) != due.end(); ++day) days = std::min(days, *std::next(day) - *day);
  for (const int day : seen)
    if (std::ranges::find(seen, day + days) != seen.end()) return {day, day + days};
  const bool goesOn = seen.front() + days < static_cast<int>(calendar.DateTargets.size());
  return goesOn ? Span{seen.front(), seen.front() + days} : Span{seen.front() - days, seen.front()};
}

void CountsDays::HopOn(int day, const Asset<Sprite>& sticker) const {
  const auto& calendar = object().NeedInParents<CalendarLevel>();
  if (day < 0) return;
  for (const SpriteRenderer* picture : calendar.StickersOn(*calendar.DateTargets[day]))
    if (auto* animator = picture->object().Get<Animator>(); animator && picture->sprite == sticker)
      animator->SetTrigger("Hop");
}

Routine CountsDays::Count(std::vector<Ref<StickerObject>> strays) {
  constexpr float arrives = 0.45f, isSeen = 1;
  const auto& calendar = object().NeedInParents<CalendarLevel>();
  const std::vector<SceneObject*>& paws = object().Children();
  for (const Ref<StickerObject>& stray : strays) {
    if (!stray) continue;
    const Asset<Sprite> sticker = stray->renderer->sprite;
    const Span span = SpanOf(*stray);
    HidePaws();
    HopOn(span.from, sticker);
    co_await Seconds(pace);
    std::size_t paw = 0;
    for (int day = std::max(0, span.from + 1); day < span.to && paw < paws.size(); ++day, ++paw) {
      paws[paw]->SetPosition(calendar.DateTargets[day]->object().Position() + Vec3(m_place));
      paws[paw]->SetActive(true);
      SoundFX::Play(steps);
      co_await Seconds(pace);
    }
    HopOn(span.to, sticker);
    co_await Seconds(arrives);
    if (stray) stray->object().Need<Animator>().SetTrigger("Beckon");
    co_await Seconds(isSeen);
    HidePaws();
  }
}

void CountsDays::StepBesideStickers() {
  constexpr float small = 0.55f;
  m_place = {0.44f, 0.46f};
  for (SceneObject* paw : object().Children()) paw->SetLocalScale({small, small, 1});
}

void CountsDays::HidePaws() {
  for (SceneObject* paw : object().Children()) paw->SetActive(false);
}
