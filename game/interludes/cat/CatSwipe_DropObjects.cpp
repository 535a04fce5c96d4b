#include "game/interludes/cat/CatSwipe_DropObjects.h"

#include "engine/core/SceneObject.h"
#include "game/behaviours/motion/Shake.h"
#include "game/flow/LevelInterface.h"

REGISTER_COMPONENT(CatSwipe_DropObjects)

void CatSwipe_DropObjects::Update() {
  CatSwipe::Update();
  if (!IsSwiping() || std::exchange(dropStarted, true)) return;
  DropObjects();
  if (doShakeObjects) TheTweens.Call(shakeStartDelay, {this, &CatSwipe_DropObjects::ShakeObjects}, {.on = &object()});
}

void CatSwipe_DropObjects::DropObjects() {
  for (std::size_t i = 0; i < dropObjects.size(); ++i) {
    const Ref<SceneObject> dropped = dropObjects[i];
    if (!dropped) continue;
    auto vanish = [dropped] { dropped->SetActive(false); };
    TheTweens.MoveY(*dropped, dropped->Position().y - dropDistance, dropTime,
                    {.ease = Ease::InSine,
                     .delay = dropStartDelay + dropStagger * static_cast<float>(i),
                     .onComplete = {this, vanish}});
  }
}

void CatSwipe_DropObjects::ShakeObjects() {
  if (!IsInRunningLevel()) return;
  for (Shake* thing : currentLevel->LevelTransform()->AllInChildren<Shake>())
    thing->DoShake(shakeSpeed, shakeIntensity);
}
