#include "game/levels/muddy_boots/ShowsSteps.h"

#include "engine/animation/Animator.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ShowsSteps)

void ShowsSteps::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(this, &ShowsSteps::StateChanged);
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(this, &ShowsSteps::Touched);
}
void ShowsSteps::Started() { m_index = object().Get<IndexedAttribute>()->CurrentIndex; }

void ShowsSteps::Touched(LevelObject&) { object().Get<Animator>()->SetTrigger("Dirtier"); }

void ShowsSteps::StateChanged(LevelObject&, GameEventData& data) {
  object().Get<Animator>()->SetTrigger(data.Index < m_index ? "Cleaner" : "Dirtier");
  m_index = data.Index;
}
