#include "game/menus/daily/RuzirEdozIconObscurer.h"

#include "engine/core/SceneObject.h"
#include "engine/maths/Random.h"
#include "game/audio/SoundFX.h"

REGISTER_COMPONENT(RuzirEdozIconObscurer)

void RuzirEdozIconObscurer::Init() { m_initialPos = object().LocalPosition().xy(); }

void RuzirEdozIconObscurer::SetState(bool unlocked) {
  if (!std::exchange(m_initialized, true)) Init();
  object().SetActive(!unlocked);
  if (unlocked) return;
  TheTweens.CancelAll(object());
  object().SetLocalPosition(Vec3(m_initialPos));
  object().SetLocalScale({1, 1, 1});
  object().SetLocalRotation(0);
}

void RuzirEdozIconObscurer::DoUnlock(Callback<> onComplete) {
  TheTweens.Scale(object(), {IconObscurerScale, IconObscurerScale, 1}, IconObscurerAnimTime,
                  {.ease = IconObscurerAnimType, .realTime = true, .onComplete = std::move(onComplete)});
  FlyOff();
  SoundFX::Play(UnlockSfx);
}

void RuzirEdozIconObscurer::Fly(SceneObject& what, float toX, float overshoot) const {
  TheTweens.MoveLocal(what, {toX, IconObscurerDestinationPos.y}, IconObscurerAnimTime,
                      {.ease = IconObscurerAnimType, .overshoot = overshoot, .realTime = true});
  TheTweens.TurnLocalTo(what, TheWhim.Float(-60, 60), IconObscurerAnimTime, {.ease = Ease::InCubic, .realTime = true});
}
