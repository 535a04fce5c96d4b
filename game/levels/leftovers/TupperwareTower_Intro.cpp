#include "game/levels/leftovers/TupperwareTower_Intro.h"

#include "engine/core/Clock.h"

REGISTER_COMPONENT(TupperwareTower_Intro)

void TupperwareTower_Intro::OnTrigger() {
  for (SceneObject* child : std::vector(object().Children())) child->SetActive(true);
}

void TupperwareTower_Intro::Update() {
  if (InterludeInProgress() && introSky)
    introSky->SetPosition(introSky->Position() + Vec3(0, skyPanSpeed * TheClock.frame));
}
