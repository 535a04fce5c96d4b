#include "game/levels/class_photo/TakesPhoto.h"

#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/levels/class_photo/ClassPhotoLevel.h"

REGISTER_COMPONENT(TakesPhoto)

Routine TakesPhoto::Play() {
  constexpr float kStill = 0.5f, kJoins = 0.7f, kFlash = 0.16f, kGlare = 0.7f, kFalls = 0.45f, kSeen = 1.5f,
                  kFlies = 0.7f, kWithin = 0.9f;
  auto& level = object().NeedInParents<ClassPhotoLevel>();
  level.StandStraight();
  if (joins) {
    if (leaves) leaves->SetActive(false);
    const Vec3 place = joins->LocalPosition();
    joins->SetLocalPosition(place + Vec3(from));
    joins->SetActive(true);
    SoundFX::Play(comes);
    TheTweens.MoveLocal(*joins, place, kJoins, {.ease = Ease::OutBack});
    co_await Seconds(kJoins);
  }
  co_await Seconds(kStill);

  SoundFX::Play(click);
  level.Blink();
  flash->SetActive(true);
  glare->object().SetActive(true);
  auto fade = [glare = glare](float part, float) {
    if (glare) glare->color.a = 1 - part;
  };
  TheTweens.Value(0, 1, kGlare, {.ease = Ease::InQuad, .onStep = {this, fade}, .on = &object()});
  co_await Seconds(kFlash);
  flash->SetActive(false);
  co_await Seconds(kGlare);

  const Vec3 seen = photo->Position(), size = photo->Scale();
  const float askew = photo->Rotation();
  photo->SetPosition(seen + Vec3(0, 9, 0));
  photo->SetActive(true);
  TheTweens.Move(*photo, seen, kFalls, {.ease = Ease::OutBounce});
  SoundFX::Play(falls);
  co_await Seconds(kFalls);
  level.OpenEyes();
  co_await Seconds(kSeen);
  const auto& print = photo->Need<SpriteRenderer>();
  auto& round = frame->Need<SpriteRenderer>();
  round.sortingLayer = print.sortingLayer;
  round.sortingOrder = print.sortingOrder + 1;
  TheTweens.Move(*photo, frame->Position(), kFlies, {.ease = Ease::InOutCubic});
  TheTweens.Scale(*photo, size * (kWithin * frame->Scale().x / size.x), kFlies, {.ease = Ease::InOutCubic});
  TheTweens.TurnBy(*photo, frame->Rotation() - askew, kFlies, {.ease = Ease::InOutCubic});
  co_await Seconds(kFlies);
  SoundFX::Play(hangs);
  InterludeEventPerformed();
}
