#include "game/levels/kitchen_calendar/MonthPlays.h"

#include "engine/animation/Animator.h"
#include "engine/core/Waits.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/levels/kitchen_calendar/CalendarLevel.h"

REGISTER_COMPONENT(MonthPlays)

void MonthPlays::TurnPage(Animator& page) {
  celebration = &page;
  eventStartDelay = 0;
  eventEndDelay = 3.8f;
}

Routine MonthPlays::PlayDays() {
  m_hasPlayed = true;
  const auto& calendar = object().NeedInParents<CalendarLevel>();
  for (const Ref<Collider>& day : std::vector(calendar.DateTargets))
    if (day && PlayDay(calendar.StickersOn(*day))) co_await Seconds(beat);
}

Routine MonthPlays::Play() {
  if (!m_hasPlayed) {
    const Routine days = PlayDays();
    co_await Until([&] { return !days.IsRunning(); });
  }
  if (celebration) celebration->SetTrigger("Start");
  InterludeEventPerformed();
}

bool MonthPlays::PlayDay(const std::vector<SpriteRenderer*>& stickers) const {
  constexpr float kSoftly = 0.5f;  // one after another, they ring on together
  bool hasAny = false;
  for (const SpriteRenderer* picture : stickers)
    for (const Habit& habit : habits) {
      if (picture->sprite != habit.sticker) continue;
      SoundFX::Play(habit.note, kSoftly);
      if (auto* animator = picture->object().Get<Animator>()) animator->SetTrigger("Hop");
      hasAny = true;
    }
  return hasAny;
}
