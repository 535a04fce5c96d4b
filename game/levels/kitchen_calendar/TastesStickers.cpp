#include "game/levels/kitchen_calendar/TastesStickers.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/levels/kitchen_calendar/HabitSticker.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/StickerObject.h"

REGISTER_COMPONENT(TastesStickers)

bool TastesStickers::Takes(StickerObject& sticker) {
  constexpr float toMouth = 0.2f, tasted = 1.5f;  // seconds
  const Vec2 at = sticker.object().Position().xy();
  const std::vector<Collider*> reach = object().AllInChildren<Collider>();
  if (std::ranges::none_of(reach, [&](const Collider* part) { return part->Contains(at); })) return false;

  const bool isFood = Helpers::Contains(food, sticker.renderer->sprite);
  if (isFood) Helpers::SetRendererSortLayer(*sticker.renderer, SortingLayer::Object);  // behind the head
  sticker.pluckObj->SetInteractable(false);
  TheTweens.Move(sticker.object(), mouth->Position(), toMouth, {.ease = Ease::OutQuad});
  object().Need<Animator>().SetTrigger(isFood ? "Eats" : "Wears");
  auto giveBack = [given = Ref(&sticker)] {
    if (!given) return;
    given->pluckObj->SetInteractable(true);
    given->pluckObj->ResetSort();
    HabitSticker::GoHome(*given);
  };
  TheTweens.Call(tasted, {this, giveBack}, {.on = &object()});
  return true;
}
