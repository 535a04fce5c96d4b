#include "game/levels/bedtime/LittleOne.h"

#include "engine/animation/Animator.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/switches/ToggleObject.h"

REGISTER_COMPONENT(LittleOne)

void LittleOne::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectStateChange>(this, &LittleOne::LampChanged);
}

const char* LittleOne::Mood() const {
  if (ownLamp->IsToggledOn) return "Plays";
  if (!lampAtTheDoor->IsToggledOn) return "Sits Up";
  return std::ranges::any_of(noises, [](ToggleObject* noise) { return noise->IsToggledOn; }) ? "Listens" : "Sleeps";
}

void LittleOne::LampChanged(GameEventData&) {
  if (std::exchange(m_mood, Mood()) != m_mood) animator->SetTrigger(m_mood);
}
