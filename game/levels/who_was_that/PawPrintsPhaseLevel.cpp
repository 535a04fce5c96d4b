#include "game/levels/who_was_that/PawPrintsPhaseLevel.h"

#include "game/events/GameEventManager.h"
#include "game/levels/who_was_that/PawPrintsCloth.h"
#include "game/objects/ObjectController.h"

REGISTER_COMPONENT(PawPrintsPhaseLevel)

void PawPrintsPhaseLevel::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClickReleased>(this, &PawPrintsPhaseLevel::OnClickReleased);
  PhasedLevel::Enabled();
  TakeClothOfWhatIsThere();
}

void PawPrintsPhaseLevel::OnPhaseTransitionComplete(GameEventData& data) {
  TakeCloth();
  PhasedLevel::OnPhaseTransitionComplete(data);
}

void PawPrintsPhaseLevel::TakeCloth() {
  const SceneObject* section = activePhase < 0 ? nullptr : &*phases[activePhase].PhaseComponents;
  ActiveCloth = section ? section->GetInChildren<PawPrintsCloth>() : nullptr;
}

// A phase without an entrance is there at once, and nothing will tell that it has come.
void PawPrintsPhaseLevel::TakeClothOfWhatIsThere() {
  if (activePhase >= 0 && !phases[activePhase].Entrance) TakeCloth();
}

void PawPrintsPhaseLevel::OnClickReleased(GameEventData& data) {
  if (IsTransitioning() || !ActiveCloth || data.LevelObject != ActiveCloth) return;
  const Phase& phase = phases[activePhase];
  if (!phase.PhaseController->IsSolved) return;
  DisabledSectionObjects(*phase.PhaseComponents);
  MoveToSection(activePhase + 1);
  TakeClothOfWhatIsThere();
}
