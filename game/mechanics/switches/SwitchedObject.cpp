#include "game/mechanics/switches/SwitchedObject.h"

#include "engine/animation/Animator.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(SwitchedObject)

void SwitchedObject::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &SwitchedObject::OnObjectPlaced);
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &SwitchedObject::OnObjectClicked);
}

// Without dependencies the flag belongs to others, such as the closed drawer around it.
void SwitchedObject::OnObjectPlaced(GameEventData&) {
  if (HasDependencies()) SetInteractable(AreDependenciesPlaced());
}

void SwitchedObject::OnObjectClicked() {
  if (AreDependenciesPlaced()) OnClicked();
}

void SwitchedObject::Show(const std::vector<AnimTrigger>& triggers, const std::vector<Asset<AudioClip>>& sounds,
                          Callback<> onShown) {
  float seconds = 0;
  for (const AnimTrigger& trigger : triggers)
    if (trigger.animator) seconds = std::max(seconds, Animate(*trigger.animator, trigger.triggerName));
  SoundFX::Play(sounds);
  if (seconds > 0) TheTweens.Call(seconds, onShown);
  else onShown();
}

float SwitchedObject::Animate(Animator& animator, const std::string& trigger) {
  animator.SetTrigger(trigger);
  animator.Advance(0);  // into the state that it leads to
  return animator.CurrentState().seconds;
}
