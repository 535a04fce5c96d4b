#include "game/levels/keepsakes/DLC1FinaleInterlude.h"

#include "engine/core/SceneObject.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/motion/AnimationTrigger.h"
#include "game/levels/keepsakes/DrawerBossDLC1.h"

REGISTER_COMPONENT(DLC1FinaleInterlude)

void DLC1FinaleInterlude::Started() {
  Interlude::Started();
  DLCBossLevel = object().GetInParents<DrawerBossDLC1>();
}

void DLC1FinaleInterlude::OnTrigger() {
  Interlude::OnTrigger();
  DLCBossLevel->WhenDrawerRests(0, {this, &DLC1FinaleInterlude::OpenDrawer});
}

void DLC1FinaleInterlude::OpenDrawer() {
  SceneObject& scene = finaleAnimationTrigger->object();
  scene.SetActive(true);
  finaleAnimationTrigger->TriggerAnimation("PlayNextAnimation");
  TheTweens.MoveLocal(
      DLCBossLevel->MainDrawer->object(), Vec3(DLCBossLevel->outroDrawerTransitionToPos), finaleDrawerOpenSpeed,
      {.ease = Ease::OutBounce, .overshoot = 0.5f, .onComplete = {this, &DLC1FinaleInterlude::EnlargeDrawer}});
  SoundFX::Play(DLCBossLevel->animDrawerOpenSFX);
  auto* song = scene.Get<QueueMusic>();
  if (Music* music = Music::Instance(); music && song) music->QueueSong(song, false);
}

// Its depth stays: at none, what lies in it would lose its order.
void DLC1FinaleInterlude::EnlargeDrawer() {
  SceneObject& drawer = DLCBossLevel->MainDrawer->object();
  const TweenOptions smoothly{.ease = Ease::InOutCubic};
  TheTweens.MoveLocal(drawer, Vec3(finaleCenterDrawerPos), finaleScaleDrawerSpeed, smoothly);
  TheTweens.Scale(drawer, Vec3(finaleScaleDrawerTo, drawer.LocalScale().z), finaleScaleDrawerSpeed, smoothly);
}
