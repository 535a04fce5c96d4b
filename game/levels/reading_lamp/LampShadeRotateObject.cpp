#include "game/levels/reading_lamp/LampShadeRotateObject.h"

#include "engine/animation/Animator.h"
#include "game/audio/Music.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/reading_lamp/LampKnockedInterlude.h"
#include "game/levels/reading_lamp/LampSwitchToggleObject.h"

REGISTER_COMPONENT(LampShadeRotateObject)

// A level that is over has switched it off by the time it leaves.
void LampShadeRotateObject::Created() {
  HandFollower::Created();
  GameEventManager::AddEventListener<GameEvent_LevelTransitionOut>(*this, this,
                                                                   &LampShadeRotateObject::OnTransitionOut);
}

void LampShadeRotateObject::LateUpdate() {
  for (LampSwitchToggleObject* lampSwitch : Switches)
    if (lampSwitch) lampSwitch->SetInteractable(DeltaAngle() <= lampSwitch->RotationVisibility());
}

bool LampShadeRotateObject::AreSwitchesSolved() const { return AreAllPlaced(Switches); }

void LampShadeRotateObject::OnPlaced() {
  LampKnockedInterlude* knock = LampKnockInterlude;
  if (knock && !knock->lightsOutOnKnock && AreSwitchesSolved() && !knock->eventDidComplete) {
    if (!knock->eventDidTrigger) knock->QueueInterlude();
    if (!knock->doCompleteLevel) return;  // else it is won now, and the interlude ends it
  }
  HandFollower::OnPlaced();
}

void LampShadeRotateObject::OnTransitionOut(LevelInterface& level) {
  constexpr float kFade = 2;
  if (!LampKnockInterlude || (LampKnockInterlude->lightsOutOnKnock && !level.Skipped())) return;
  if (LampAnimator) {
    LampAnimator->SetEnabled(true);
    LampAnimator->SetTrigger(LampAnimFadeTrigger);
  }
  if (Music* music = Music::Instance()) music->FadeMusic(0, kFade, false, false, nullptr);
}
