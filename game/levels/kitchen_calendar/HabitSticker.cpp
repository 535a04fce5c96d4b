#include "game/levels/kitchen_calendar/HabitSticker.h"

#include <algorithm>

#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/behaviours/looks/SpriteShadow.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Maths.h"
#include "game/levels/kitchen_calendar/CalendarLevel.h"
#include "game/levels/kitchen_calendar/CountsDays.h"
#include "game/levels/kitchen_calendar/TastesStickers.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/StickToSurfaces.h"
#include "game/mechanics/peeling/Stickables.h"
#include "game/mechanics/peeling/StickerObject.h"

REGISTER_COMPONENT(HabitSticker)

static constexpr float kSettles = 0.2f;  // seconds

const Collider* HabitSticker::DayOf(const StickerObject& sticker) {
  const auto* calendar = sticker.object().GetInParents<CalendarLevel>();
  const Collider* surface = sticker.IsSticking() ? sticker.stickToSurfaces->ActiveSurface() : nullptr;
  return calendar && Helpers::Contains(calendar->DateTargets, surface) ? surface : nullptr;
}

static bool IsInOwnBook(const StickerObject& sticker) {
  return sticker.IsSticking() && !HabitSticker::DayOf(sticker) &&
         sticker.stickToSurfaces->ActiveSurface()->Contains(sticker.pluckObj->originObjectPos.xy());
}

void HabitSticker::Enabled() {
  auto* sticker = object().Get<StickerObject>();
  const auto* calendar = object().GetInParents<CalendarLevel>();
  if (sticker && calendar && sticker->stickableAreas.empty()) sticker->stickableAreas = calendar->Surfaces();
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(this, &HabitSticker::Stuck);
}

void HabitSticker::Update() {
  const auto& sticker = object().Need<StickerObject>();
  if (pin) pin->SetActive(sticker.Placed() && DayOf(sticker));
}

void HabitSticker::Stuck(StickerObject& sticker) {
  const auto* calendar = object().GetInParents<CalendarLevel>();
  if (!calendar || !sticker.pluckObj->wasInteractedWith) return;  // it lies as it was laid out
  if (sticker.pluckObj->IsSliding()) return HoldLoosely(false);
  auto* cat = calendar->object().GetInChildren<TastesStickers>();
  if (cat && cat->Takes(sticker)) return;
  if (!sticker.Placed() && sticker.objectSFX) sticker.objectSFX->Collide();  // else it sounds its note
  const Collider* day = DayOf(sticker);
  if (!day) {
    HoldLoosely(false);
    if (!IsInOwnBook(sticker)) GoHome(sticker);
  } else if (IsThereAlready(sticker, *day)) {
    sticker.insideValidAreas.clear();
    sticker.pluckObj->SlideTo(sticker.pluckObj->initialObjectPos);
    constexpr float slides = 0.6f;
    if (auto* counts = calendar->object().GetInChildren<CountsDays>())
      TheTweens.Call(slides, {counts, &CountsDays::Show}, {.on = &counts->object()});
  } else {
    HoldLoosely(!sticker.Placed());
    if (!sticker.Placed()) SitAskew();
    if (!sticker.snapToSurface) calendar->MakeRoom(*day, kSettles);
  }
}

void HabitSticker::GoHome(StickerObject& sticker) { sticker.pluckObj->SlideTo(sticker.pluckObj->originObjectPos); }

bool HabitSticker::IsThereAlready(const StickerObject& sticker, const Collider& day) const {
  const auto& calendar = object().NeedInParents<CalendarLevel>();
  return std::ranges::any_of(calendar.StickersOn(day), [&](const SpriteRenderer* other) {
    return other != sticker.renderer && other->sprite == sticker.renderer->sprite;
  });
}

void HabitSticker::HoldLoosely(bool isLoose) {
  constexpr float lifted = 4;
  if (auto* shadow = object().Get<SpriteShadow>()) shadow->distance = isLoose ? lifted : 1;
}

// A round one shows it only by being off the middle; but none may lie over the next day.
void HabitSticker::SitAskew() {
  constexpr float least = 9, most = 15, aside = 0.24f;  // degrees, units
  const float angle = Helpers::PosOrNeg(TheWhim, TheWhim.Float(least, most));
  TheTweens.TurnTo(object(), angle, kSettles, {.ease = Ease::OutBack});
  if (!object().Need<StickerObject>().snapToSurface) return;  // others may share its day
  const Vec3 place = object().LocalPosition();
  const Vec2 within = Length(place.xy()) < aside ? Vec2{aside, std::copysign(aside / 2, angle)}
                                                 : Vec2{Clamp(place.x, -aside, aside), Clamp(place.y, -aside, aside)};
  TheTweens.MoveLocal(object(), Vec3(within, place.z), kSettles, {.ease = Ease::OutBack});
}
