#include "game/levels/reading_lamp/LampKnockedInterlude.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/reading_lamp/LampSwitchToggleObject.h"

REGISTER_COMPONENT(LampKnockedInterlude)

void LampKnockedInterlude::Started() {
  AnimSequenceInterlude::Started();
  ToggleAnimators(false);
}

void LampKnockedInterlude::OnTrigger() {
  ToggleAnimators(true);
  AnimSequenceInterlude::OnTrigger();
}

void LampKnockedInterlude::OnComplete() {
  ToggleAnimators(false);
  AnimSequenceInterlude::OnComplete();
}

void LampKnockedInterlude::ToggleAnimators(bool on) {
  for (Animator* animator : animSequence)
    if (animator) animator->SetEnabled(on);
}

void LampKnockedInterlude::HideAllSceneElements() {
  const SceneObject* level = currentLevel ? currentLevel->LevelTransform() : nullptr;
  if (!lightsOutOnKnock || !level) return;
  if (auto* animator = object().Get<Animator>()) animator->SetEnabled(false);

  std::vector<Ref<SpriteRenderer>> pictures;
  for (SpriteRenderer* picture : level->AllInChildren<SpriteRenderer>()) pictures.push_back(picture);
  auto fade = [pictures](float light, float) {
    for (SpriteRenderer* picture : pictures)
      if (picture) picture->color.a *= light;
  };
  TheTweens.Value(1, 0, lightsOutFadeSpeed, {.onStep = {this, fade}, .on = &object()});

  for (const auto* lampSwitch : level->AllInChildren<LampSwitchToggleObject>())
    if (auto* hum = lampSwitch->HasAmbientSound() ? lampSwitch->object().Get<AudioSource>() : nullptr) hum->Stop();
  SoundFX::Play(lightsOutSFX);
  if (Music* music = Music::Instance()) music->FadeMusic(0, lightsOutFadeSpeed, false, false, nullptr);
}
