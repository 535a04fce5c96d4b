/*
 * Swaps a thing's picture for a pale one at the start and fades the coloured one in when its field
 * is placed. Until then LateUpdate moves its opacity towards full or faint, depending on whether
 * the field is interactive.
 */
#include "game/levels/pond_water/ComesIntoFocus.h"

#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/render/Sprite.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Sorting.h"
#include "game/levels/pond_water/ShowPartly.h"
#include "game/mechanics/sliding/ScrollField.h"

REGISTER_COMPONENT(ComesIntoFocus)

SpriteRenderer* ComesIntoFocus::Picture() const { return object().GetInChildren<SpriteRenderer>(); }

void ComesIntoFocus::Enabled() { GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(this, &ComesIntoFocus::Placed); }

void ComesIntoFocus::Started() {
  SpriteRenderer& picture = *Picture();
  m_coloured = std::exchange(picture.sprite, pale);
  // Set at once, or it would be seen to fade down from full at the start.
  if (!object().Need<ScrollField>().IsInteractive()) picture.color.a = faint;
}

void ComesIntoFocus::Placed(ScrollField&) {
  constexpr float seconds = 1;
  SpriteRenderer& picture = *Picture();
  auto& fading = *NewObject("Fading", &picture.object())->Add<SpriteRenderer>();
  // The coloured picture is there from the first moment, while a copy of the pale one, drawn with
  // it, goes from 1 to 0.
  fading.sprite = std::exchange(picture.sprite, m_coloured);
  Helpers::DrawWith(fading, picture);
  fading.maskInteraction = picture.maskInteraction;
  const auto fade = [&fading](float part, float) { ShowPartly(fading, part); };
  TheTweens.Value(1, 0, seconds, {.onStep = {&fading, fade}, .on = &fading.object()});
}

void ComesIntoFocus::LateUpdate() {
  const auto* field = object().Get<ScrollField>();
  // Once placed, the opacity is left to others.
  if (field->Placed()) return;
  float& shown = Picture()->color.a;
  shown = Approach(shown, field->IsInteractive() ? 1 : faint, TheClock.frame, 3);
}
