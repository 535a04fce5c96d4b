#include "game/menus/levelselect/LoadingIcon.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "engine/maths/Numbers.h"

REGISTER_COMPONENT(LoadingIcon)

void LoadingIcon::Enabled() { showLoadProgress ? AdjustIconTilt(0) : StartLoadingAnim(); }

void LoadingIcon::StartLoadingAnim() {
  StopLoadingAnim();
  m_rocking = Rock();
}

void LoadingIcon::StopLoadingAnim() {
  m_rocking.Stop();
  if (loadingIcon) TheTweens.CancelAll(*loadingIcon);
}

Routine LoadingIcon::Rock() {
  while (loadingIcon) {
    TheTweens.TurnLocalTo(*loadingIcon, ajarAngle, ajarSpeed, {.ease = ajarEase});
    co_await Seconds(ajarSpeed + delay);
    if (!loadingIcon) co_return;
    TheTweens.TurnLocalTo(*loadingIcon, 0, straightenSpeed, {.ease = straightenEase});
    co_await Seconds(straightenSpeed + delay);
  }
}

void LoadingIcon::AdjustIconTilt(float progress) { loadingIcon->SetLocalRotation(ajarAngle * (1 - Clamp01(progress))); }
