#include "game/levels/cactus_shelf/CactiRootsEndLevelInterlude.h"

#include "engine/animation/Animator.h"
#include "engine/maths/StableSort.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(CactiRootsEndLevelInterlude)

void CactiRootsEndLevelInterlude::OnTrigger() {
  if (!HeightMarker) return InterludeEventPerformed();
  const Vec3 goal = HeightMarker->Position();
  for (DragObjectBase* cactus : Cacti) {
    if (!cactus) continue;
    auto comeToFront = [picture = cactus->renderer](float, float part) {
      constexpr float isOut = 0.85f;
      if (picture && part > isOut && picture->sortingLayer != SortingLayer::Foreground)
        Helpers::SetRendererSortOrder(*picture, 0, SortingLayer::Foreground);
    };
    const Vec3 place = cactus->object().Position();
    m_soil = place.y;
    TheTweens.Move(cactus->object(), {place.x, goal.y, place.z}, TranslationTime,
                   {.ease = TranslationTween,
                    .overshoot = TranslationOvershoot,
                    .delay = TranslationDelay,
                    .onStep = {this, comeToFront},
                    .onComplete = {this, &Interlude::InterludeEventPerformed}});
    TheTweens.TurnTo(cactus->object(), (place.x - goal.x) * lean, TranslationTime,
                     {.ease = TranslationTween, .delay = TranslationDelay});
  }
}

void CactiRootsEndLevelInterlude::OnPerformed() {
  if (!harpist) return;
  harpist->SetTrigger("Strum");
  std::vector<Ref<DragObjectBase>> strings = Cacti;
  std::erase(strings, nullptr);
  StableSort(strings, [](const Ref<DragObjectBase>& a, const Ref<DragObjectBase>& b) {
    return a->object().Position().x > b->object().Position().x;
  });
  float note = firstNote, back = firstBack + nextNote * static_cast<float>(strings.size());
  for (const Ref<DragObjectBase>& cactus : strings) {
    TheTweens.Call(note, {this, [this, cactus] { Pluck(cactus); }}, {.on = &object()});
    note += nextNote;
    back -= nextNote;
    TheTweens.Call(back, {this, [this, cactus] { GoBack(cactus); }}, {.on = &object()});
  }
}

void CactiRootsEndLevelInterlude::GoBack(Ref<DragObjectBase> cactus) {
  if (!cactus) return;
  constexpr float seconds = 0.45f;
  const auto land = [cactus] {
    if (cactus && cactus->objectSFX) cactus->objectSFX->Dropped();
  };
  TheTweens.MoveY(cactus->object(), m_soil, seconds, {.ease = Ease::InBack, .onComplete = {this, land}});
  TheTweens.TurnTo(cactus->object(), 0, seconds);
}

void CactiRootsEndLevelInterlude::Pluck(Ref<DragObjectBase> cactus) {
  if (!cactus) return;
  const auto note = static_cast<std::size_t>(Helpers::IndexOf(Cacti, cactus));
  if (note < notes.size()) SoundFX::Play({notes[note]});
  constexpr float degrees = 9, seconds = 0.9f;
  TheTweens.TurnBy(cactus->object(), degrees, seconds, {.ease = Ease::Punch});
}
