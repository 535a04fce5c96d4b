/*
 * Colours the patch, grows it to targetRadius, then gives its colour to the game's background and
 * removes itself.
 */
#include "game/mechanics/dance/rings/CircleIntro.h"

#include "engine/render/SpriteRenderer.h"
#include "game/flow/GameManager.h"

REGISTER_COMPONENT(CircleIntro)

void CircleIntro::Intro(Color backgroundColor, float entranceDelay) {
  if (auto* picture = object().Get<SpriteRenderer>()) picture->color = backgroundColor;
  constexpr float kBefore = 0.02f;  // what enters, it is to be below
  TweenOptions options = circleTween.Options({this, [this, backgroundColor] { Arrive(backgroundColor); }});
  // Replaces the delay of circleTween: an entrance after 1 s has the patch start at 0.98, one
  // after 0.01 at 0.
  options.delay = std::max(0.0f, entranceDelay - kBefore);
  TheTweens.Scale(object(), {targetRadius, targetRadius, 1}, circleTween.time, options);
}

void CircleIntro::Arrive(Color ground) {
  if (GameManager* game = GameManager::Instance()) game->SetBackgroundColor(ground);
  // Gone after the ground has its colour, so the old one does not show in between.
  DestroyAtFrameEnd(&object());
}
