/*
 * Lets a LevelObject be used or not, according to whether another thing is placed.
 */
#include "game/mechanics/dance/children/ActivateOnPhaseCompletion.h"

#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ActivateOnPhaseCompletion)

void ActivateOnPhaseCompletion::Started() {
  // This covers a thing that is placed already at the start. With none given, it stays out of
  // reach.
  SetInteractable(phaseCompletionRefObject && phaseCompletionRefObject->Placed());
}

void ActivateOnPhaseCompletion::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(phaseCompletionRefObject, this,
                                                        &ActivateOnPhaseCompletion::PhaseCompleted);
}

void ActivateOnPhaseCompletion::SetInteractable(bool interactable) {
  if (auto* own = object().Get<LevelObject>()) own->SetInteractable(interactable);
}
