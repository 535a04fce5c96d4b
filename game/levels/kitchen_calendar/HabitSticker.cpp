#include "game/levels/kitchen_calendar/HabitSticker.h"

#include <algorithm>

#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Maths.h"
#include "game/levels/kitchen_calendar/CalendarLevel.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/StickToSurfaces.h"
#include "game/mechanics/peeling/Stickables.h"
#include "game/mechanics/peeling/StickerObject.h"

REGISTER_COMPONENT(HabitSticker)

// The day on which it sticks, or null.
static const Collider* DayOf(const StickerObject& sticker) {
  const auto* calendar = sticker.object().GetInParents<CalendarLevel>();
  const Collider* surface = sticker.IsSticking() ? sticker.stickToSurfaces->ActiveSurface() : nullptr;
  return calendar && Helpers::Contains(calendar->DateTargets, surface) ? surface : nullptr;
}

void HabitSticker::Enabled() {
  auto* sticker = object().Get<StickerObject>();
  const auto* calendar = object().GetInParents<CalendarLevel>();
  if (sticker && calendar && sticker->stickableAreas.empty()) sticker->stickableAreas = calendar->Surfaces();
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(this, &HabitSticker::Stuck);
}

void HabitSticker::Stuck(StickerObject& sticker) {
  const Collider* day = DayOf(sticker);
  if (!day || sticker.pluckObj->IsSliding()) return;
  if (IsThereAlready(sticker, *day)) {
    sticker.insideValidAreas.clear();
    sticker.pluckObj->SlideTo(sticker.pluckObj->initialObjectPos);
  } else if (!sticker.Placed()) {
    SitAskew();
  }
}

bool HabitSticker::IsThereAlready(const StickerObject& sticker, const Collider& day) const {
  const auto& calendar = *object().GetInParents<CalendarLevel>();
  return std::ranges::any_of(calendar.StickersOn(day), [&](const SpriteRenderer* other) {
    return other != sticker.renderer && other->sprite == sticker.renderer->sprite;
  });
}

void HabitSticker::SitAskew() {
  constexpr float least = 9, most = 15, seconds = 0.2f;  // degrees
  const float angle = Helpers::PosOrNeg(TheWhim, TheWhim.Float(least, most));
  TheTweens.TurnTo(object(), angle, seconds, {.ease = Ease::OutBack});
}

bool HabitSticker::IsDue() const {
  const auto* sticker = object().Get<StickerObject>();
  const auto* puzzle = object().GetInParents<Stickables>();
  if (!sticker || !puzzle || sticker->Placed()) return false;
  return std::ranges::all_of(puzzle->stickerObjects, [](const auto& other) { return other && DayOf(*other); });
}
